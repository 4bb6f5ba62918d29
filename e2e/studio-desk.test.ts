import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const back = (page: Page) => page.keyboard.press('Escape')
const seat = (page: Page) => page.getByTestId('v1Seat-orders').textContent()
const tab = (page: Page, name: string) => page.getByRole('tab', {name, exact: true})
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true})
const sent = () =>
  sandbox.requests.filter(({method}) => method === 'PATCH').map(({body}) => body as object)

async function openDesk() {
  const phone = await openPhone(sandbox, {as: 'amina'})
  const {page} = phone
  await tab(page, 'You').tap()
  await button(page, 'Studio').tap()
  await page.getByTestId('toDesk').tap()
  await page.getByTestId('cockpit').waitFor()
  return phone
}

test('an order is sent: what was typed outlives a refusal, and every list has one less', async () => {
  const {page, problems, close} = await openDesk()
  const number = page.getByTestId('shipTracking')
  await tab(page, 'To ship, 3 pending').waitFor()
  await expect.poll(() => seat(page)).toContain('4')
  await page.getByRole('button', {name: /^Grace O’Neill, .*, 36 EUR$/}).tap()
  await number.fill('AB 1')
  // It stays chosen, without what was typed.
  await page.getByTestId('shipCancel').tap()
  await number.waitFor({state: 'detached'})
  await page.getByTestId('shipOpen').tap()
  expect(await number.inputValue()).toBe('')

  await number.fill('LX 12 MA')
  await button(page, 'DHL').tap()
  const body = {success: false, error: {message: 'The courier is full today', code: 'FULL'}}
  sandbox.faults.next('*/status', {status: 409, says: {status: 'shipped'}, body})
  await page.getByTestId('shipConfirm').dblclick()
  await page.getByText('The courier is full today').waitFor()
  expect(await number.inputValue()).toBe('LX 12 MA')
  await page.getByTestId('shipConfirm').dblclick()
  await page.getByText('The order is marked as shipped').waitFor()
  await tab(page, 'To ship, 2 pending').waitFor()
  await expect.poll(() => seat(page)).toContain('3')
  const shipped = {status: 'shipped', trackingNumber: 'LX 12 MA', sellerNotes: 'Carrier: DHL'}
  expect(sent()).toEqual([{status: 'confirmed'}, shipped, shipped])
  expect(problems.filter(one => !one.includes('/status'))).toEqual([])
  await close()
})

test('ten more bowls, although one is sold meanwhile and the answer is lost', async () => {
  const {page, close} = await openDesk()
  await tab(page, 'Stock, 4 pending').tap()
  await button(page, 'Tea bowl, unplanned blue, 3 left').tap()
  const {ask, backendToken} = callsTo(sandbox)
  const shippingAddress = {
    name: 'Léa Martin',
    line1: 'Rue des Consuls 4',
    city: 'Rabat',
    country: 'MA',
    phone: '+212600000104',
  }
  await ask('/api/v1/commerce/checkout', {
    token: await backendToken('lea'),
    body: {productId: 'tea-bowl', quantity: 1, paymentMethod: 'cod', shippingAddress},
  })
  await page.getByTestId('restockConfirm').tap()
  await page.getByText('Enter a quantity to add').waitFor()
  await page.getByTestId('restockQuantity').fill('١٠')
  await page.getByText('Adds 10').waitFor()
  sandbox.faults.next('*/products/tea-bowl', {method: 'PATCH', lose: true})
  await page.getByTestId('restockConfirm').dblclick()
  await page.getByText('Restocked +10').waitFor()
  await tab(page, 'Stock, 3 pending').waitFor()
  const reply = await fetch(`${sandbox.address}/api/v1/commerce/products/tea-bowl`)
  expect((await reply.json()).data.stock).toBe(12)

  await page.getByTestId('dutySeeAll').tap()
  const view = page.getByTestId('focusedView')
  await expect.poll(() => view.getByTestId('focusedCount').textContent()).toBe('3')
  // Nobody counts how many of it there are.
  expect(await view.getByText('Glaze notes').count()).toBe(0)
  await back(page)
  await view.waitFor({state: 'detached'})
  await tab(page, 'Stock, 3 pending').waitFor()
  await close()
})

test('a question is answered by the shop itself, and each page leads back to its line', async () => {
  const {page, problems, close} = await openDesk()
  const ask = async (words: string) => {
    await page.getByTestId('deskField').fill(words)
    await page.getByTestId('deskAsk').tap()
  }
  const block = page.getByTestId('exchangeBlock')
  await ask('How are my customers?')
  await page.getByText('Allow', {exact: true}).click()
  await button(page, 'View all customers →').tap()
  await page.getByTestId('focusedView').getByText('Houda Raji').waitFor()
  await page.getByTestId('focusedClose').tap()
  await page.getByTestId('focusedView').waitFor({state: 'detached'})
  await block.waitFor()

  await page.getByTestId('vornInput').fill('Which products do I have?')
  await page.getByTestId('vornSend').tap()
  await button(page, 'Manage all products →').tap()
  const pane = page.getByTestId('pane')
  await pane.getByText('Moon vase').waitFor()
  await pane.getByRole('tab', {name: 'Discounts', exact: true}).tap()
  // Whoever can't see finds the page in front alone.
  expect(await button(page, 'Manage all products →').count()).toBe(0)
  await page.getByTestId('paneBack').tap()
  await pane.waitFor({state: 'detached'})
  await button(page, 'Manage all products →').waitFor()

  await back(page)
  await tab(page, 'Disputes, 2 pending').waitFor()
  await back(page)
  await page.getByTestId('toDesk').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('the menu’s rooms open in place, and one that has its own frame leads back to the menu', async () => {
  const {page, close} = await openDesk()
  const menu = page.getByTestId('drawer')
  const pane = page.getByTestId('pane')
  await page.getByTestId('deskMenu').tap()
  await menu.getByTestId('menuRoom-team').tap()
  await pane.getByText('Youssef').waitFor()
  await page.getByTestId('paneBack').tap()
  await menu.getByTestId('menuRoom-money').tap()
  await page.getByTestId('tabs-MoneyHub').waitFor()
  await back(page)
  await menu.getByTestId('menuNewProject').tap()

  const next = page.getByTestId('wizardNext')
  await page.getByTestId('projectType-food').tap()
  await next.tap()
  await page.getByTestId('projectName').fill('Amina cooks')
  await next.tap()
  await next.tap()
  // The shop is refused after the project was made: the next try makes no second one.
  sandbox.faults.next('*/commerce/store', {method: 'POST', status: 500})
  await next.dblclick()
  await page.getByText('The project could not be made. Please try again.').waitFor()
  await next.dblclick()
  await page.getByText('Amina cooks is ready.').waitFor()
  await page.getByTestId('deskWizard').waitFor({state: 'detached'})
  const {ask, backendToken} = callsTo(sandbox)
  const {data} = await ask('/api/v1/studio/projects', {token: await backendToken('amina')})
  const made = (data as {title: string}[]).filter(({title}) => title === 'Amina cooks')
  expect(made).toHaveLength(1)
  await close()
})
