/*
 * Goes through buying things that are picked up or are files, from the first press to the order's
 * own page, against one sandbox that serves the whole file. Each test opens a phone as some
 * account, acts as a buyer would, and reads what the page shows; some also read, through
 * `ordered`, what the app has sent. The log of requests is emptied before each test, but other
 * changes stay: products turned into pickup ones remain so. `count` does not wait, so the checks
 * for absence follow a wait for something else.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeEach, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
beforeEach(() => {
  // Emptied in place rather than replaced, so that whoever else holds the array goes on with the
  // same one.
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const place = (page: Page) => button(page, 'Place the order')
const thanks = (page: Page) => page.getByTestId('orderConfirmationScreen').last()
/**
 * The bodies of the orders sent so far. The pattern ends with `$`: `/commerce/checkout` and
 * `/commerce/checkout/bulk` count, a longer path below them does not.
 */
const ordered = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && /\/commerce\/checkout(\/bulk)?$/.test(path))
    .map(({body}) => body as Record<string, unknown>)

test('a book to be picked up says where, before the order, after it, and on its page', async () => {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/product/irrigation'})
  const {page} = phone
  await button(page, 'Buy').click()
  const sheet = page.getByTestId('expressCheckout')
  await sheet.getByText('Rue du Port 2, Tanger').waitFor()
  await sheet.getByText('Cash, when you pick it up').waitFor()
  expect(await sheet.getByRole('radio').count()).toBe(0)
  await place(page).click()
  await thanks(page).getByText('as soon as you can pick it up').waitFor()
  await thanks(page).getByText('Rue du Port 2, Tanger').waitFor()
  expect(
    await thanks(page)
      .getByText(/on its way/)
      .count(),
  ).toBe(0)
  await button(page, 'Your order').click()
  const order = page.getByTestId('orderDetail')
  await order.getByText('Rue du Port 2, Tanger').waitFor()
  // The short way sends her own address along all the same.
  expect(ordered()).toMatchObject([{shippingAddress: {line1: expect.stringMatching(/Oukaïmeden/)}}])
  expect(await order.getByText(/Oukaïmeden/).count()).toBe(0)
  expect(phone.problems).toEqual([])
  await phone.close()
})

test('the basket asks who picks it up, and neither for a street nor for a courier', async () => {
  const phone = await openPhone(sandbox, {as: 'samir', path: '/product/chess-set'})
  const {page} = phone
  await button(page, 'Buy').click()
  const checkout = page.getByTestId('checkoutScreen')
  await checkout.getByText('Who picks it up').waitFor()
  await checkout.getByText(/^You pick it up from/).waitFor()
  expect(await page.getByTestId('address-line1').count()).toBe(0)
  expect(await checkout.getByText('Delivery', {exact: true}).count()).toBe(0)
  const number = page.getByTestId('address-phone')
  // Too short to be called. The press has to be refused: the list checked further down holds one
  // order, so an order sent here would make it two.
  await number.fill('06')
  await place(page).click()
  await page.getByText('Enter a phone number that the shop can call.').waitFor()
  await number.fill('0612345678')
  await place(page).click()
  await thanks(page).getByText('as soon as you can pick it up').waitFor()
  expect(ordered()).toMatchObject([
    {shippingAddress: {name: expect.any(String), phone: '0612345678'}, shippingCost: 0},
  ])
  // `toMatchObject` passes over properties it was not told of, so the missing street needs a check
  // of its own.
  expect(ordered()[0]!.shippingAddress).not.toHaveProperty('line1')
  expect(phone.problems).toEqual([])
  await phone.close()
})

test('what a post or a live sells to be picked up asks for no address either', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const {data} = await ask('/api/v1/commerce/products/honest-bowl')
  const [, did, , rkey] = data.postUri.match(/at:\/\/(.+)\/(.+)\/(.+)/)
  const phone = await openPhone(sandbox, {as: 'lea', path: `/profile/${did}/post/${rkey}`})
  const {page} = phone
  await page.getByTestId('productBuyBar').getByRole('button', {name: 'Buy'}).click()
  const dialog = page.getByTestId('checkoutDialog')
  await dialog.getByText('Rue des Consuls 14, Rabat').waitFor()
  expect(await page.getByTestId('address-line1').count()).toBe(0)
  await page.getByTestId('address-phone').fill('0612345678')
  await place(page).click()
  await page.getByText('Order Placed').waitFor()
  await button(page, 'OK').click()

  // Both pots are turned into pickup products with this token, and before the live is opened, so
  // that it loads them that way.
  const token = await backendToken('khadija')
  for (const id of ['soup-pot', 'tajine-pot']) {
    const body = {deliveryMethod: 'pickup'}
    await ask(`/api/v1/commerce/products/${id}`, {token, body, method: 'PATCH'})
  }
  await reopen(page, '/live/stream-khadija')
  await page.getByTestId('liveBuy').click()
  await page.getByTestId('pickupPlace').last().waitFor()
  expect(await page.getByTestId('address-line1').count()).toBe(0)
  await phone.close()
})

test('a file is one, however often it is put into the basket', async () => {
  const phone = await openPhone(sandbox, {as: 'lea', path: '/product/light-presets'})
  const {page} = phone
  for (let turn = 0; turn < 2; turn++) {
    await button(page, 'Add to the basket').click()
    await page.getByText('Added to your basket').first().waitFor()
    // The notice of one turn has to be gone before the next, or the second wait would be met by
    // the first notice.
    await page.getByText('Added to your basket').first().waitFor({state: 'detached'})
  }
  expect(await button(page, 'One more').count()).toBe(0)
  await reopen(page, '/basket')
  await page.getByText('1 piece', {exact: true}).waitFor()
  // On the product's page the button is absent; in the basket it is there but cannot be pressed.
  expect(await button(page, 'One more').isDisabled()).toBe(true)
  expect(phone.problems).toEqual([])
  await phone.close()
})

test('a file beside a thing of a shop without cards: the checkout says what helps', async () => {
  const phone = await openPhone(sandbox, {as: 'samir', path: '/product/light-presets'})
  const {page} = phone
  // Ends only when the app has confirmed the thing, since the page is left right afterwards.
  const add = async () => {
    await button(page, 'Add to the basket').click()
    await page.getByText('Added to your basket').first().waitFor()
  }
  await add()
  await reopen(page, '/product/ten-books')
  await add()
  await reopen(page, '/basket')
  await button(page, 'Check out').click()
  const checkout = page.getByTestId('checkoutScreen')
  await checkout.getByText(/can only be paid for by card, .* Buy it by itself first\.$/).waitFor()
  await checkout.getByRole('button', {name: 'Buy it by itself', exact: true}).waitFor()
  expect(phone.problems).toEqual([])
  await phone.close()
})

test('an order whose money the shop has not heard of yet says so, and is there by itself', async () => {
  // An hour in milliseconds, far beyond the 90 seconds this test may take: the shop hears of the
  // payment when `tellNow` is called, not before.
  sandbox.cards.newsMs = 3_600_000
  const phone = await openPhone(sandbox, {as: 'karim', path: '/product/light-presets'})
  const {page} = phone
  await button(page, 'Buy').click()
  await place(page).click()
  const sheet = page.getByTestId('outsideSheet')
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).click()
  await thanks(page).waitFor({timeout: 20_000})
  await button(page, 'Your order').click()
  const coming = page.getByTestId('comingOrder').last()
  await coming.getByText('The order appears here in a moment.').waitFor()
  // The page has been asking for the order by its id; the last such request tells which. From a
  // path that ends in `/commerce/orders/order-7` the address below takes `order-7`.
  const asked = sandbox.requests.findLast(({path}) => /\/commerce\/orders\/order-/.test(path))!
  await reopen(page, '/purchases')
  await coming.waitFor()
  expect(await page.getByText(/^Nothing bought yet/).count()).toBe(0)
  await reopen(page, `/orders/${asked.path.split('/').pop()}`)
  await coming.waitFor()
  sandbox.cards.tellNow()
  // At the end of a tunnel the app hears of the money before the page asks again.
  for (const isOffline of [true, false]) await page.context().setOffline(isOffline)
  await page.getByTestId('orderStatus').waitFor({timeout: 20_000})
  await reopen(page, '/purchases')
  await page
    .getByTestId(/^myPurchaseOrder-/)
    .first()
    .waitFor()
  expect(await page.getByTestId('comingOrder').count()).toBe(0)
  // The setting belongs to the sandbox, not to the phone, so closing the phone would not undo it.
  sandbox.cards.newsMs = undefined
  await phone.close()
}, 90_000)
