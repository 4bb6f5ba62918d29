import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../sandbox/http/backend'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
  sandbox.otherSide.stop()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const id = (page: Page, name: string) => page.getByTestId(name)
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name})

const ask = (name: string, method: string, path: string, body: object) =>
  callsTo(sandbox).ask(`/api/v1${path}`, {
    method,
    body,
    token: backendToken(sandbox.accounts[name].did),
  })

/** Four bowls of soup, in cash, brought to the old town. */
async function order(name: string) {
  const {data} = await ask(name, 'POST', '/commerce/checkout', {
    sellerDid: sandbox.accounts.darnaji.did,
    storeHandle: 'darnaji',
    source: 'app',
    items: [{product_id: 'food-darnaji-1-0', quantity: 4, modifiers: [], note: 'No spoon'}],
    fulfillment: 'delivery',
    paymentMethod: 'cod',
    address: {text: 'Rue Souika 12, Rabat', lat: 34.024, lng: -6.829},
  })
  return data.orderId as string
}
const statusOf = (name: string) =>
  sandbox.kitchens.ordersOf(sandbox.accounts[name].did).map(({status}) => status)

async function openFromOrders(page: Page, door: string) {
  await button(page, /^Orders/)
    .or(page.getByRole('tab', {name: /^Orders/}))
    .first()
    .tap()
  await id(page, door).tap()
}

test('a kitchen sees a new order by itself, takes one step a press, and asks for the money', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'darnaji'})
  await openFromOrders(page, 'toKitchen')
  await id(page, 'kitchenScreen').getByRole('tab', {name: 'New 3'}).tap()
  const mealId = await order('amina')
  // What to cook is heard, too.
  await page.getByRole('button', {name: /No spoon/}).waitFor({timeout: 10_000})
  await page.getByRole('tab', {name: 'All'}).tap()

  const next = id(page, `kitchenNext-${mealId}`)
  // The newest order stands last, and is drawn once somebody scrolls there.
  await page.mouse.move(200, 500)
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 300)
      return next.count()
    })
    .toBe(1)
  await next.dblclick()
  await next.getByText('It is ready').waitFor()
  await page.waitForTimeout(900)
  expect(statusOf('amina')).toEqual(['preparing'])

  // A refusal takes the step back and says why; a lost answer does neither.
  sandbox.faults.next(`${mealId}/status`, {
    status: 409,
    body: {success: false, error: {message: 'The oven is off', code: 'NO'}},
  })
  await next.tap()
  await page.getByText('The oven is off').waitFor()
  await next.getByText('It is ready').waitFor()
  sandbox.faults.next(`${mealId}/status`, {method: 'PATCH', lose: true})
  await next.tap()
  await next.getByText('Give it to the courier').waitFor()
  await next.tap()
  await next.getByText('It has arrived').waitFor()

  await next.tap()
  await id(page, 'confirmModal').getByText('MAD 84 at the door').waitFor()
  await button(page, 'Not yet').tap()
  expect(statusOf('amina')).toEqual(['out_for_delivery'])
  await next.tap()
  await id(page, 'confirmBtn').tap()
  await next.getByText('Close the order').waitFor()
  await expect.poll(() => statusOf('amina')).toEqual(['delivered'])
  expect(problems.filter(text => !text.includes('/status'))).toEqual([])
  await close()
}, 90_000)

const dishes = () =>
  sandbox.kitchens
    .named('darnaji')!
    .menus.flatMap(({sections}) => sections.flatMap(({items}) => items))

test('what ran out is switched off at once, and a new dish is one dish, also when its answer was lost', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'darnaji'})
  await openFromOrders(page, 'toMenu')
  await id(page, 'menuEditorDish-dish-darnaji-0-0').click({delay: 800})
  await page.getByRole('switch', {name: 'Buyers can order it'}).tap()
  await page.getByRole('switch', {name: 'Ten'}).tap()
  const sardines = () => {
    const [{available, modifier_groups: groups}] = dishes()
    return [available, groups[0].modifiers[1].available]
  }
  await expect.poll(sardines).toEqual([false, false])
  await button(page, 'Close').tap()
  await id(page, 'menuEditorDish-dish-darnaji-0-0').getByText('Sold out').waitFor()

  await id(page, 'menuAdd-section-darnaji-0').tap()
  await id(page, 'dishTitle').fill('Stuffed squid')
  await id(page, 'saveDish').tap()
  await page.getByText('Enter the price as a number.').waitFor()
  await id(page, 'dishPrice').fill('10')
  await page.getByText('Buyers pay MAD 11.50').waitFor()
  // What was written is not lost by a press beside the sheet.
  await button(page, 'Close').tap()
  await button(page, 'Keep writing').tap()
  sandbox.faults.next('/items', {method: 'POST', lose: true})
  await id(page, 'saveDish').dblclick()
  await page.getByText('The dish is on the menu').waitFor()
  expect(dishes().filter(({title}) => title === 'Stuffed squid')).toMatchObject([{price: 11.5}])

  // What stands in no section is put into one.
  await id(page, 'menuEditorDish-dish-darnaji-loose-0').tap()
  await button(page, 'Section: Sweet').tap()
  await id(page, 'saveDish').tap()
  await page.getByText('Not on the menu').waitFor({state: 'detached'})
  expect(dishes().map(({title}) => title)).toContain('Squid ink couscous')
  await close()
}, 60_000)

test('a kitchen without a menu makes one, and is found once it says where it is', async () => {
  await ask('amina', 'PUT', '/food/settings', {accepting: true})
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await openFromOrders(page, 'toMenu')
  await button(page, 'Make the menu').dblclick()
  await id(page, 'kitchenPlacesField').fill('Rue Souika 3')
  await page.locator('[data-testid^="foundPlace"]').first().tap()
  await page.getByText('Buyers nearby can find you now').waitFor()
  const {settings, menus} = sandbox.kitchens.of(sandbox.accounts.amina.did)!
  expect([menus.length, settings.lat?.toFixed(1)]).toEqual([1, '34.0'])
  await close()
}, 60_000)

test('a cook’s doors are there from the first moment, and push nothing down when the answer comes', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'darnaji', path: '/shop-home'})
  await id(page, 'toKitchen').waitFor()
  const settings = sandbox.faults.hold('*/food/settings', {times: 9})
  await reopen(page, '/shop-home')
  await settings.arrived
  await id(page, 'toKitchen').waitFor()
  settings.letGo()
  // Its hours are looked for there as well as with the menu.
  await id(page, 'toKitchen').tap()
  await id(page, 'kitchenSettings').tap()
  await id(page, 'kitchenPlace').waitFor()
  await close()
})

test('who helps out says that a job is done, and the owner confirms the cash', async () => {
  const hers = await openPhone(sandbox, {as: 'hafsa'})
  await button(hers.page, /^Dar Naji/).tap()
  await id(hers.page, 'job-job-5').getByRole('button').first().tap()
  await id(hers.page, 'completeJob').tap()
  await button(hers.page, 'Yes, it is done').tap()
  await id(hers.page, 'completeJob').waitFor({state: 'detached'})
  await hers.close()

  const {page, close} = await openPhone(sandbox, {as: 'darnaji'})
  await openFromOrders(page, 'toKitchen')
  await id(page, 'kitchenOrder-meal-6').tap({position: {x: 60, y: 12}})
  await button(page, 'Cash received').tap()
  await page.getByText(/Hafsa.* collected/).waitFor()
  await button(page, 'Yes, I have it').tap()
  await page.getByText('The order is delivered').waitFor()
  await button(page, 'Cash received').waitFor({state: 'detached'})
  await close()
}, 60_000)
