import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The gallery shows them alone.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const openDuties = () => openPhone(sandbox, {as: 'amina', path: '/internal/gallery'})
const seat = (page: Page) => page.getByTestId('v1Seat-orders').textContent()
const tab = (page: Page, name: string) => page.getByRole('tab', {name, exact: true})
const sent = () =>
  sandbox.requests.filter(({method}) => method === 'PATCH').map(({body}) => body as object)

test('an order is sent: what was typed outlives a refusal, and every list has one less', async () => {
  const {page, problems, close} = await openDuties()
  const number = page.getByTestId('shipTracking')
  await tab(page, 'Orders, 3 pending').waitFor()
  await expect.poll(() => seat(page)).toContain('4')
  await page.getByRole('button', {name: /^Grace O’Neill, .*, 36 EUR$/}).tap()
  await number.fill('AB 1')
  // It stays chosen, without what was typed.
  await page.getByTestId('shipCancel').tap()
  await number.waitFor({state: 'detached'})
  await page.getByTestId('shipOpen').tap()
  expect(await number.inputValue()).toBe('')

  await number.fill('LX 12 MA')
  await page.getByRole('button', {name: 'DHL', exact: true}).tap()
  const body = {success: false, error: {message: 'The courier is full today', code: 'FULL'}}
  sandbox.faults.next('*/status', {status: 409, says: {status: 'shipped'}, body})
  await page.getByTestId('shipConfirm').dblclick()
  await page.getByText('The courier is full today').waitFor()
  expect(await number.inputValue()).toBe('LX 12 MA')
  await page.getByTestId('shipConfirm').dblclick()
  await page.getByText('The order is marked as shipped').waitFor()
  await tab(page, 'Orders, 2 pending').waitFor()
  await expect.poll(() => seat(page)).toContain('3')
  const shipped = {status: 'shipped', trackingNumber: 'LX 12 MA', sellerNotes: 'Carrier: DHL'}
  expect(sent()).toEqual([{status: 'confirmed'}, shipped, shipped])
  expect(problems.filter(one => !one.includes('/status'))).toEqual([])
  await close()
})

test('ten more bowls, although one is sold meanwhile and the answer is lost', async () => {
  const {page, close} = await openDuties()
  await tab(page, 'Stock, 4 pending').tap()
  await page.getByRole('button', {name: 'Tea bowl, unplanned blue, 3 left'}).tap()
  const {ask, backendToken} = callsTo(sandbox)
  const shippingAddress = {
    ...{name: 'Léa Martin', line1: 'Rue des Consuls 4', city: 'Rabat', country: 'MA'},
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
  expect(await page.getByTestId('openedView').textContent()).toBe('low-stock')
  await close()
})
