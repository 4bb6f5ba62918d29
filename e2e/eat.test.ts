import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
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
/** The way out of the whole page, beside the shade behind it. */
const cross = (page: Page) => id(page, 'inboxIsland').getByRole('button', {name: 'Close'})
const order = (page: Page) => id(page, 'hubEatOrder')
const sent = () => sandbox.requests.filter(({path}) => path.endsWith('/commerce/checkout'))
const mealsOf = (name: string) =>
  sandbox.kitchens.ordersOf(sandbox.accounts[name].did).map(({status, total}) => [status, total])

async function openFood(page: Page, shows = 'hubEatWhere') {
  await id(page, 'todayEatDoor').tap()
  await id(page, shows).waitFor()
  // The island grows to the whole page, which has a way out.
  await cross(page).waitFor()
}

/** Six sardines from the kitchen by the harbour. */
async function takeSardines(page: Page) {
  await id(page, 'hubEatKitchen-darnaji').tap()
  await button(page, /^Grilled sardines/).tap()
  expect(await id(page, 'hubEatAdd').textContent()).toBe('Choose: Size')
  await page.getByRole('radio', {name: 'Six'}).tap()
  await id(page, 'hubEatAdd').tap()
  await id(page, 'hubEatAdd').waitFor({state: 'detached'})
}

test('a meal, paid in cash: one order, although its answer was lost', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await openFood(page)
  // The island is called by its page.
  await page.getByRole('dialog', {name: 'Eat'}).waitFor()
  await button(page, /^Home, /).tap()
  await takeSardines(page)
  await cross(page).tap()
  await id(page, 'hubEatBasket').waitFor({state: 'detached'})
  await openFood(page, 'hubEatBasket')
  await id(page, 'hubEatBasket').tap()

  // The page names what is missing until nothing is.
  await button(page, 'MAD 15 more for the minimum').waitFor()
  // Two books know the way home, and one of them the way to work.
  await page.getByRole('radio', {name: /^Work, /}).waitFor()
  expect(await page.getByRole('radio', {name: /^Home/}).count()).toBe(1)
  await id(page, 'hubEatMore').tap()
  await button(page, 'Order · MAD 102').waitFor()
  sandbox.actInKitchens({dish: {title: 'Grilled sardines', price: 50}})
  await order(page).tap()
  await id(page, 'hubEatError').getByText('The price has changed').waitFor()
  expect(sent()).toEqual([])

  sandbox.faults.next('commerce/checkout', {lose: true})
  await order(page).tap()
  await id(page, 'hubEatError').getByText('reach the network').waitFor()
  await order(page).dblclick()
  await id(page, 'hubEatStatus').getByText('Waiting for the kitchen').waitFor()
  expect(mealsOf('amina')).toEqual([['received', 112]])

  const {did} = sandbox.accounts.amina
  sandbox.actInKitchens({stepOf: did})
  // The page asks by itself, and at once when somebody comes back to the app.
  await id(page, 'hubEatStatus').getByText('Being cooked').waitFor({timeout: 15_000})
  for (const shown of ['Looking for a courier', 'On its way']) {
    await page.evaluate(`__preview.appState.set('background')`)
    sandbox.actInKitchens({stepOf: did})
    await page.evaluate(`__preview.appState.set('active')`)
    await id(page, 'hubEatStatus').getByText(shown).waitFor()
  }
  expect(problems.filter(text => !text.includes('/commerce/checkout'))).toEqual([])
  await close()
}, 90_000)

test('a meal goes to the address that was named, not to the one that comes first', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await openFood(page)
  await id(page, 'placeChooserField').fill('Avenue Laalou 3')
  await page.locator('[data-testid^="foundPlace"]').first().tap()
  await takeSardines(page)
  await id(page, 'hubEatBasket').tap()
  await id(page, 'hubEatMore').tap()
  const chosen = page.getByTestId('hubEatAddress').and(page.getByRole('radio', {checked: true}))
  await chosen.getByText('Workshop').waitFor()
  await order(page).tap()
  await id(page, 'hubEatStatus').waitFor()
  // Whoever brings it can call, where nobody opens.
  expect(sent().at(-1)?.body).toMatchObject({
    address: {
      text: expect.stringMatching(/^Avenue Laalou 3, The green gate/),
      phone: '+212600000101',
    },
  })
  await close()
})

test('a meal, paid by card: a closed sheet leaves the basket, and the second try pays once', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'lea'})
  await openFood(page)
  await id(page, 'placeChooserField').fill('Rue Souika 3')
  await page.locator('[data-testid^="foundPlace"]').first().tap()
  await takeSardines(page)
  await button(page, /^Harira/).tap()
  await id(page, 'hubEatAdd').tap()
  await id(page, 'hubEatAdd').waitFor({state: 'detached'})
  await id(page, 'hubEatBasket').tap()
  await page.getByRole('radio', {name: 'Pickup'}).tap()
  await page.getByRole('radio', {name: 'Card'}).tap()

  // What has run out meanwhile is named, and is no other price.
  sandbox.actInKitchens({dish: {title: 'Harira', available: false}})
  await order(page).tap()
  await button(page, 'Remove what is sold out').waitFor()
  expect(await id(page, 'hubEatError').count()).toBe(0)
  await button(page, 'Remove Harira').tap()
  await order(page).tap()
  const sheet = id(page, 'outsideSheet')
  await sheet.getByRole('button', {name: /^Pay/}).waitFor()
  await page.keyboard.press('Escape')
  await id(page, 'hubEatError').getByText('Nothing was charged').waitFor()
  expect(mealsOf('lea')).toEqual([])

  await order(page).tap()
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).tap()
  await id(page, 'hubEatStatus').waitFor()
  expect(mealsOf('lea')).toEqual([['paid', 45]])
  const keys = sent().map(({body}) => (body as {requestKey: string}).requestKey)
  expect(new Set(keys).size).toBe(1)
  await close()
}, 60_000)

test('a meal is fetched where its basket said, and once it was, it is on its way to nobody', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  const {did} = sandbox.accounts.amina
  await openFood(page)
  await button(page, /^Home, /).tap()
  await takeSardines(page)
  await id(page, 'hubEatBasket').tap()
  await page.getByRole('radio', {name: 'Pickup'}).tap()
  await page.getByText('You pick it up at Quai du Vieux Port 2, Rabat.').waitFor()
  await order(page).tap()
  await id(page, 'hubEatStatus').waitFor()
  const address = page.getByText('Quai du Vieux Port 2, Rabat', {exact: true})
  await address.waitFor()

  for (let step = 0; step < 3; step++) sandbox.actInKitchens({stepOf: did})
  await id(page, 'hubEatStatus').getByText('Picked up').waitFor({timeout: 15_000})
  await button(page, 'Back to the kitchens').tap()
  await id(page, 'hubEatKitchen-darnaji').waitFor()
  expect(await id(page, 'hubEatOpenOrder').count()).toBe(0)
  await reopen(page, `/orders/${sandbox.kitchens.ordersOf(did)[0]!.id}`)
  await id(page, 'orderDetail').waitFor()
  await address.waitFor()
  await close()
}, 60_000)
