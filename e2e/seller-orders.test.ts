import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'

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
    name: 'Léa Martin',
    line1: 'Rue des Consuls 4',
    city: 'Rabat',
    country: 'MA',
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
  // By ear, too, one knows why before one answers.
  await card.getByRole('button', {name: /no longer wanted/}).waitFor()
  await card.getByTestId('approveReturn').click()
  await answer(returning.page, 'Approve').click()
  // The money goes back, and the answer is lost.
  sandbox.faults.next('*/refund', {lose: true})
  await card.getByTestId('refundReturn').dblclick()
  await answer(returning.page, 'Refund').dblclick()
  await returning.page.getByText('The refund is noted').waitFor()
  await card.getByText('Refunded').waitFor()
  expect(sent('POST', /\/refund$/)).toHaveLength(1)

  // Of what was bought, not all comes back.
  const some = returning.page.getByTestId(/^return-/).filter({hasText: 'Two of the six'})
  await some.getByTestId('refundPart').click()
  await returning.page.getByTestId('partAmount').fill('20')
  await returning.page.getByTestId('dialogSend').click()
  await answer(returning.page, 'Refund').dblclick()
  await some.getByText('Refunded').waitFor()
  await some.getByText('MAD 20', {exact: true}).waitFor()
  expect(sent('POST', /\/refund$/)).toHaveLength(2)
  expect(returning.problems.filter(one => !one.includes('/refund'))).toEqual([])
  await returning.close()
})

test('a meal, a thing that is fetched and a card payment each go their own way', async () => {
  const phone = await openOrder('amina', 'sale-3')
  const {page} = phone
  const status = page.getByTestId('orderStatus')
  await button(page, 'Give it to the courier').click()
  await button(page, 'It has arrived').click({delay: 700})
  await page.getByText('at the door').waitFor()
  await answer(page, 'Yes, I have it').click()
  await button(page, 'Close the order').click({delay: 700})
  await page.getByText('The order is closed').waitFor()
  await expect.poll(() => page.getByTestId('advanceOrder').count()).toBe(0)
  await status.getByText('Completed').first().waitFor()
  await phone.close()

  const fetched = await openOrder('amina', 'sale-6')
  await button(fetched.page, 'It was picked up').waitFor()
  expect(await fetched.page.getByTestId('handOver').count()).toBe(0)
  expect(await fetched.page.getByTestId('refundOrder').count()).toBe(0)
  await fetched.close()

  const paid = await openOrder('amina', 'sale-7')
  sandbox.faults.next('*/refund', {lose: true})
  await paid.page.getByTestId('refundOrder').dblclick()
  await answer(paid.page, 'Refund').dblclick()
  await paid.page.getByText('went back to the buyer').waitFor()
  await paid.page.getByTestId('orderStatus').getByText('Refunded').first().waitFor()
  expect(sent('POST', /\/refund$/)).toHaveLength(1)
  expect(await paid.page.getByTestId('sellerPanel').count()).toBe(0)
  await paid.close()
})

test('three orders are confirmed at once, but for one that the server refuses', async () => {
  const orders = [await order(), await order('teapot'), await order('left-jug')]
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await button(page, 'All orders').click()
  for (const {number} of orders) {
    await page.getByRole('checkbox', {name: `Choose order #${number}`}).click()
  }
  await page.getByText('3 chosen').waitFor()
  // The first one moves, although nobody hears of it.
  sandbox.faults.next(`*/orders/${orders[0].id}/status`, {lose: true})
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

test('an order that somebody gave by word of mouth is written down, and becomes one', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await page.getByRole('button', {name: /^Drafts/}).click()
  await page.getByTestId('addDraft').click()
  await page.getByTestId('draftProduct-tea-bowl').click()
  const save = page.getByTestId('editSaveBtn')
  await page.getByTestId('draftQuantity').fill('٢')
  await page.getByTestId('draftName').fill('Madame Tazi')
  await page.getByTestId('draftEmail').fill('tazi@')
  await page.getByTestId('draftDiscount').fill('30,5')
  await save.click()
  await page.getByText('This is not an e-mail address.').waitFor()
  await page.getByTestId('draftEmail').fill('')
  // It is saved, but nobody hears of it.
  sandbox.faults.next('*/draft-orders', {lose: true, method: 'POST'})
  await save.dblclick()
  const draft = page.getByTestId(/^draft-draft/)
  await draft.getByText('Madame Tazi').waitFor()
  expect(sent('POST', /\/draft-orders$/)).toHaveLength(1)
  await page.getByTestId('completeDraft').click()
  await answer(page, 'Make it an order').dblclick()
  await page.getByTestId('orderStatus').getByText('Confirmed').first().waitFor()
  await page.getByTestId('orderBuyer').getByText('Madame Tazi').waitFor()
  expect(sent('POST', /\/complete$/)).toHaveLength(1)
  expect(problems.filter(one => !one.includes('/draft-orders'))).toEqual([])
  await close()
})

test('buyer and seller settle what went wrong; neither decides alone', async () => {
  const {id} = await order()
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  for (const status of ['confirmed', 'shipped', 'delivered']) {
    await ask(`${COMMERCE}/orders/${id}/status`, {token, method: 'PATCH', body: {status}})
  }
  const buying = await openOrder('lea', id)
  const {page} = buying
  await page.getByTestId('askDispute').click()
  await page.getByRole('radio', {name: 'It arrived damaged'}).click()
  await page.getByTestId('disputeWords').fill('In two halves')
  await pickPhotos(sandbox, page, 1, 'Add a photo')
  await page.getByRole('button', {name: 'Use this part'}).click()
  await page.getByRole('button', {name: 'Remove the photo'}).waitFor()
  sandbox.faults.next('*/disputes', {lose: true, method: 'POST'})
  await page.getByTestId('disputeSend').dblclick()
  await page.getByText('The shop knows. You will hear from them here.').first().waitFor()
  await page.getByTestId('disputeStatus').getByText('Open').waitFor()
  expect(sent('POST', /\/disputes$/)).toHaveLength(1)
  expect(await page.getByTestId('grantRefund').count()).toBe(0)
  await buying.close()

  const selling = await openOrder('amina', id)
  const shop = selling.page
  expect(await shop.getByTestId('advanceOrder').count()).toBe(0)
  await shop.getByTestId('orderDispute').click()
  await shop.getByTestId('disputeAnswer').fill('Keep both halves')
  await shop.getByTestId('disputeAnswerSend').dblclick()
  await shop.getByTestId('disputeStatus').getByText('The shop has answered').waitFor()
  expect(sent('POST', /\/respond$/)).toHaveLength(1)
  await shop.getByTestId('grantPart').click()
  await shop.getByTestId('partAmount').fill('5000')
  await shop.getByTestId('dialogSend').click()
  await shop.getByText('Enter an amount above 0').waitFor()
  await shop.getByTestId('partAmount').fill('50')
  await shop.getByTestId('dialogSend').click()
  await answer(shop, 'Refund').dblclick()
  await shop.getByTestId('disputeStatus').getByText('Settled').waitFor()
  await shop.getByTestId('disputeScreen').getByText('MAD 50').waitFor()
  await shop.getByText('The buyer got MAD 50 back.').waitFor({state: 'attached'})
  expect(sent('POST', /\/resolve$/)).toHaveLength(1)
  await selling.close()
})

test('what got lost before it was paid is sent anew, and can go wrong once more', async () => {
  const {id} = await order()
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  for (const status of ['confirmed', 'shipped']) {
    await ask(`${COMMERCE}/orders/${id}/status`, {token, method: 'PATCH', body: {status}})
  }
  const complaint = {orderId: id, reason: 'not_received', description: 'No parcel'}
  await ask(`${COMMERCE}/disputes`, {token: await backendToken('lea'), body: complaint})
  const selling = await openOrder('amina', id)
  const shop = selling.page
  await shop.getByTestId('orderDispute').click()
  await button(shop, 'Cancel the order').waitFor()
  expect(await shop.getByTestId('grantPart').count()).toBe(0)
  await shop.getByTestId('grantReplacement').click()
  await answer(shop, 'Send another one').click()
  await shop.getByTestId('disputeStatus').getByText('Settled').waitFor()
  await selling.close()

  const buying = await openOrder('lea', id)
  await buying.page.getByTestId('askDispute').click()
  await buying.page.getByTestId('disputeWords').waitFor()
  await buying.close()
})

test('who works in the shop sees an order, and moves it only with the right role', async () => {
  const {id} = await order()
  const {amina, tom} = sandbox.accounts
  const job = {
    id: 'job-tom',
    storeDid: amina.did,
    staffDid: tom.did,
    role: 'stylist',
    isActive: true,
    acceptedAt: new Date().toISOString(),
    displayName: 'Tom',
    resourceId: null,
  }
  const stranger = await openOrder('tom', id)
  await stranger.page.getByText('This order does not exist').waitFor()
  await stranger.close()

  sandbox.diary.staff.push(job as never)
  const looking = await openOrder('tom', id)
  await looking.page.getByTestId('orderBuyer').getByText('Léa Martin').waitFor()
  await looking.page.waitForLoadState('networkidle')
  expect(await looking.page.getByTestId('sellerPanel').count()).toBe(0)
  await looking.close()

  Object.assign(sandbox.diary.staff.at(-1)!, {role: 'orders_manager'})
  const managing = await openOrder('tom', id)
  await managing.page.getByTestId('advanceOrder').click()
  await managing.page.getByTestId('orderStatus').getByText('Confirmed').first().waitFor()
  await managing.close()

  const {ask, backendToken} = callsTo(sandbox)
  const {data} = await ask(`${COMMERCE}/returns?role=seller`, {token: await backendToken('amina')})
  const [asked] = data.returns
  const other = await openOrder('tom', asked.orderId)
  await other.page.getByTestId('orderReturn').click()
  await other.page.getByTestId('returnsManagement').getByText(asked.rmaNumber).waitFor()
  await other.close()
})
