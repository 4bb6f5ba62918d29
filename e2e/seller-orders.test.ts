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

const COMMERCE = '/api/v1/commerce'
const sent = (method: string, path: RegExp) =>
  sandbox.requests.filter(one => one.method === method && path.test(one.path))

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const answer = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByText(name, {exact: true})

/** What lea orders from amina's shop, to be paid at the door. */
async function order(productId = 'small-plate') {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('lea')
  const shippingAddress = {
    ...{name: 'Léa Martin', line1: 'Rue des Consuls 4', city: 'Rabat', country: 'MA'},
    phone: '+212600000104',
  }
  const {data} = await ask(`${COMMERCE}/checkout`, {
    token,
    body: {productId, quantity: 1, paymentMethod: 'cod', shippingAddress},
  })
  return {id: data.orderId as string, number: data.orderNumber as string}
}

const openOrder = (as: string, id: string) => openPhone(sandbox, {as, path: `/orders/${id}`})

test('an order is sent, paid at the door, asked back and refunded once', async () => {
  const {id} = await order()
  const selling = await openOrder('amina', id)
  const shop = selling.page
  const next = shop.getByTestId('advanceOrder')
  // The second of two taps is not meant for the next step.
  await next.dblclick()
  await shop.getByTestId('orderStatus').getByText('Confirmed').first().waitFor()
  expect(await shop.getByTestId('shippingNumber').count()).toBe(0)
  await button(shop, 'Send it').click({delay: 700})
  await shop.getByTestId('shippingCarrier').fill('Amana')
  await shop.getByTestId('shippingNumber').fill('LX 12 MA')
  await shop.getByTestId('dialogSend').dblclick()
  await shop.getByText('The buyer knows that it is on its way').waitFor()

  const waiting = await openOrder('lea', id)
  await waiting.page.getByTestId('orderStatus').getByText('On its way').first().waitFor()
  await waiting.page.getByTestId('orderTracking').getByText('LX 12 MA').waitFor()
  expect(await waiting.page.getByTestId('sellerPanel').count()).toBe(0)
  await waiting.close()

  await button(shop, 'It has arrived').click()
  await answer(shop, 'Not yet').click()
  await shop.getByTestId('orderStatus').getByText('Sent').first().waitFor()
  await button(shop, 'It has arrived').click()
  await answer(shop, 'Yes, I have it').click()
  await shop.getByTestId('orderStatus').getByText('Delivered').first().waitFor()
  expect(sent('PATCH', /\/status$/)).toHaveLength(3)
  await selling.close()

  const buying = await openOrder('lea', id)
  const {page} = buying
  await page.getByTestId('askReturn').click()
  await page.getByTestId('dialogSend').click()
  await page.getByText('Choose a reason first.').waitFor()
  await page.getByRole('radio', {name: 'It is no longer wanted'}).click()
  await page.getByTestId('dialogSend').dblclick()
  await page.getByTestId('orderReturn').getByText('Asked for').waitFor()
  expect(sent('POST', /\/returns$/)).toHaveLength(1)
  await buying.close()

  const returning = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await button(returning.page, 'All orders').waitFor()
  await returning.page.getByRole('button', {name: /^Returns/}).click()
  const card = returning.page.getByTestId(/^return-/).first()
  await card.getByTestId('approveReturn').click()
  await answer(returning.page, 'Approve').click()
  // The money goes back, and the answer is lost.
  sandbox.faults.next('*/refund', {lose: true})
  await card.getByTestId('refundReturn').dblclick()
  await answer(returning.page, 'Refund').dblclick()
  await returning.page.getByText('The refund is on its way').waitFor()
  await card.getByText('Refunded').waitFor()
  expect(sent('POST', /\/refund$/)).toHaveLength(1)
  expect(returning.problems.filter(one => !one.includes('/refund'))).toEqual([])
  await returning.close()
})

test('three orders are confirmed at once, but for one that the server refuses', async () => {
  const orders = [await order(), await order('teapot'), await order('left-jug')]
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await button(page, 'All orders').click()
  for (const {number} of orders) {
    await page.getByRole('checkbox', {name: `Choose order #${number}`}).click()
  }
  await page.getByText('3 chosen').waitFor()
  sandbox.faults.next(`*/orders/${orders[1].id}/status`, {status: 409})
  await page.getByTestId('batch-C').dblclick()
  await page.getByText('2 of 3 orders moved on.').waitFor()
  await expect
    .poll(() => page.getByTestId(`order-${orders[2].id}`).getByText('Confirmed').count())
    .toBe(1)
  expect(await page.getByTestId(`order-${orders[1].id}`).getByText('To confirm').count()).toBe(1)
  expect(sent('PATCH', /\/status$/)).toHaveLength(3)

  // What a search hides is no longer chosen.
  const [first, , third] = orders
  for (const {number} of [first, third]) {
    await page.getByRole('checkbox', {name: `Choose order #${number}`}).click()
  }
  await page.getByTestId('batch-X').click()
  await answer(page, 'Keep them').click()
  await page.getByText('2 chosen').waitFor()
  await button(page, 'Search orders').click()
  await page.getByRole('textbox', {name: 'Search orders'}).fill(first.number)
  await page.getByText('1 chosen').waitFor()
  await close()
})
