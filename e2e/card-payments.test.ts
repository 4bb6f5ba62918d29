/*
 * Buys things through the app's checkouts and breaks the network or the payment at chosen moments,
 * to see that nobody pays twice, orders twice or loses what was paid for. A test fills a basket or
 * opens a post or service, sets faults on the sandbox, presses, and then reads the page along with
 * the recorded requests. The moment when a fault is set matters: it has to come after the requests
 * that should still succeed and before the press that it is meant for.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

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

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const place = (page: Page) => button(page, 'Place the order')
/** The card processor's own sheet. */
const sheetOf = (page: Page) => page.getByTestId('outsideSheet')
/**
 * The pattern is tried on the path alone, whatever the method. An end mark tells the two checkouts
 * apart: `/\/checkout$/` doesn't match a path that ends in `/checkout/bulk`.
 */
const sent = (end: RegExp) => sandbox.requests.filter(({path}) => end.test(path))

/**
 * Waits for the notice after each thing, because opening the next page sooner could cut off a
 * request that is still under way. It ends at the checkout with nothing chosen or paid yet.
 */
async function fillBasket(page: Page, ...ids: string[]) {
  for (const id of ids) {
    await reopen(page, `/product/${id}`)
    await button(page, 'Add to the basket').click()
    await page.getByText('Added to your basket').first().waitFor()
  }
  await reopen(page, '/basket')
  await button(page, 'Check out').click()
}

/** The post that sells a thing. */
async function postOf(productId: string) {
  const reply = await fetch(`${sandbox.address}/api/v1/commerce/products/${productId}`)
  const [, did, , rkey] = (await reply.json()).data.postUri.match(/at:\/\/(.+)\/(.+)\/(.+)/)
  return `/profile/${did}/post/${rkey}`
}

test('two shops are paid with one card: a closed sheet says nothing, a refused card says so', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/market'})
  await fillBasket(page, 'pierced-lamp', 'thyme-honey')
  await page.getByRole('radio', {name: 'Card'}).click()
  const total = (await page.getByTestId('checkoutTotal').textContent())!.replace(/\s/g, ' ')
  const sheet = sheetOf(page)
  // A double press must open one sheet and, as the keys below show, stand for one purchase.
  await place(page).dblclick()
  await sheet.getByRole('button', {name: /^Pay/}).waitFor()
  const asked = (await sheet.textContent())!.replace(/\s/g, ' ')
  // What stands before the first digit is dropped, so “MAD 900” is looked for as “900”: the page
  // and the sheet may write the currency differently. Odd spaces were evened out on both sides.
  expect(asked).toContain(total.replace(/^\D*/, ''))
  expect(await sheet.count()).toBe(1)

  await page.keyboard.press('Escape')
  await sheet.waitFor({state: 'detached'})
  // Closing the sheet is a choice and not a failure, so no alert may show, and the card stays
  // chosen for the next press.
  expect(await page.getByRole('alert').count()).toBe(0)
  await page.getByRole('radio', {name: 'Card', checked: true}).waitFor()

  await place(page).click()
  const number = sheet.getByRole('textbox', {name: 'Card number'})
  // This number is refused and the next one has to be approved. Both go into the same open sheet,
  // so a refusal must leave room for another try.
  await number.fill('4000 0000 0000 0002')
  await sheet.getByRole('button', {name: /^Pay/}).click()
  await sheet.getByText('Your card was declined.').waitFor()
  await number.fill('4000 0025 0000 3155')
  await sheet.getByRole('button', {name: /^Pay/}).click()
  await sheet.getByRole('button', {name: 'Approve'}).click()

  await page.getByTestId('orderConfirmationScreen').last().waitFor()
  const orders = sent(/\/checkout\/bulk$/)
  // Requests may repeat, since the order was placed with a double press and again after the sheet
  // was closed. They must share one key, though. A set also fails when it is empty, as its size is
  // then nought.
  expect(new Set(orders.map(({body}) => (body as {requestKey: string}).requestKey)).size).toBe(1)
  expect(new Set(sent(/\/confirm$/).map(({path}) => path)).size).toBe(1)
  await button(page, 'Your purchases').click()
  await expect.poll(() => page.getByText(/^#\d+ · MAD/).count()).toBeGreaterThan(2)
  // Borrows the buyer's authorization from a recorded request, to ask the server itself. The two
  // latest orders, one for each shop, must both be paid.
  const query = {headers: {authorization: orders[0].headers.authorization}}
  const reply = await fetch(`${sandbox.address}/api/v1/commerce/orders/buyer?limit=2`, query)
  const {data} = await reply.json()
  expect(data.orders.map(({status}: {status: string}) => status)).toEqual(['paid', 'paid'])
  expect(problems).toEqual([])
  await close()
})

test('a file that can’t be paid for with the rest is bought by itself, and is not sold again', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'samir', path: '/market'})
  await fillBasket(page, 'light-presets', 'ten-books')
  await button(page, 'Buy it by itself').click()
  await place(page).last().click()
  const sheet = sheetOf(page)
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).click()
  // With the file paid for, the checkout goes on with what is left of the basket: a smaller total,
  // and cash as the chosen way to pay.
  await expect.poll(() => page.getByTestId('checkoutTotal').textContent()).toMatch(/250$/)
  await page.getByRole('radio', {name: 'Cash on delivery', checked: true}).waitFor()
  await reopen(page, '/product/light-presets')
  await page.getByText('This lies on your shelf already.').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a payment that nobody saw end is found without another press, and its basket is empty', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/market'})
  await fillBasket(page, 'pierced-lamp')
  await page.getByRole('radio', {name: 'Card'}).click()
  await place(page).click()
  const sheet = sheetOf(page)
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  // Set only now that the sheet is open, so the first checkout request has gone through. The
  // answer to the confirmation gets lost, and the next checkout request, by which the app could
  // learn the outcome, is dropped.
  sandbox.faults.next('*/confirm', {lose: true})
  sandbox.faults.next('*/commerce/checkout/bulk', {drop: true})
  await sheet.getByRole('button', {name: /^Pay/}).click()
  await page.getByText(/You won’t pay twice/).waitFor()
  // Nothing is pressed between the two messages: the app has to ask again by itself.
  await page.getByText('Your payment has arrived', {exact: true}).waitFor()
  await button(page, 'OK').click()
  await reopen(page, '/basket')
  await page.getByText('Your basket is empty').waitFor()
  // The lost answer must not lead to a second confirmation.
  expect(sent(/\/confirm$/)).toHaveLength(1)
  await close()
})

test('a city that is refused is marked in the form, and no card is asked for', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/market'})
  await fillBasket(page, 'pierced-lamp')
  await page.getByRole('radio', {name: 'Card'}).click()
  // The refusal names its field by a path, here the city within the shipping address, and its
  // message must show up in the form. It comes before any sheet opens.
  sandbox.faults.next('*/commerce/checkout/bulk', {
    status: 400,
    body: {
      success: false,
      error: {
        message: 'Please check the address',
        code: 'VALIDATION_ERROR',
        details: [{path: ['shippingAddress', 'city'], message: 'There is no such city'}],
      },
    },
  })
  await place(page).click()
  await page.getByText('There is no such city').waitFor()
  expect(await sheetOf(page).count()).toBe(0)
  await close()
})

test('what a post sells is paid where one reads it; in another currency only who agrees pays', async () => {
  const path = await postOf('tea-bowl')
  const {page, problems, close} = await openPhone(sandbox, {as: 'youssef', path})
  await page.getByTestId('productBuyBar').getByRole('button', {name: 'Buy'}).click()
  const dialog = page.getByTestId('checkoutDialog')
  await dialog.getByRole('radio', {name: 'Card'}).click()
  await place(page).dblclick()
  const sheet = sheetOf(page)
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).click()
  await page.getByTestId('orderConfirmationScreen').last().waitFor()
  const keys = sent(/\/checkout$/).map(({body}) => (body as {requestKey: string}).requestKey)
  // The double press may send more than one request, but they must carry the same key.
  expect(new Set(keys).size).toBe(1)

  await fillBasket(page, 'oyster-basket')
  await page.getByRole('radio', {name: 'Card'}).click()
  await place(page).click()
  await page.getByText('You pay in USD').waitFor()
  // Whoever cancels must see no sheet. The same press on the order then asks again, and only
  // “Continue” leads to the sum in dollars.
  await button(page, 'Cancel').click()
  await page.getByText('You pay in USD').waitFor({state: 'detached'})
  expect(await sheet.count()).toBe(0)
  await place(page).click()
  await button(page, 'Continue').click()
  await sheet.getByRole('button', {name: 'Pay $35.00'}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('what was ordered in cash, although nobody heard, is not bought once more by card', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/market'})
  const byCard = async () => {
    await page.getByRole('radio', {name: 'Card'}).last().click()
    await place(page).click()
  }
  await fillBasket(page, 'amlou')
  // The page has read its basket by then.
  await settle(page)
  // The order arrives, but its answer gets lost, and a later read of the basket is dropped, so the
  // page can't tell at first what became of it. Set any sooner, `after: 1` could be used up by the
  // page's own first read.
  sandbox.faults.next('*/checkout/bulk', {lose: true})
  sandbox.faults.next('*/commerce/basket', {method: 'GET', after: 1, drop: true})
  await place(page).click()
  await page.getByText(/We can’t reach the network/).waitFor()
  await byCard()
  await page.getByText('Your order has been placed successfully').waitFor()
  await page.getByTestId('myPurchasesScreen').waitFor()

  await reopen(page, await postOf('red-rug'))
  await page.getByTestId('productBuyBar').getByRole('button', {name: 'Buy'}).click()
  await settle(page)
  // The same for a single thing bought from its post, where the list of orders is what would tell
  // the app, and that is dropped once.
  sandbox.faults.next('*/commerce/checkout', {lose: true, method: 'POST'})
  sandbox.faults.next('*/commerce/orders/buyer', {drop: true})
  await place(page).click()
  await page.getByText('Checkout Failed').waitFor()
  await button(page, 'OK').click()
  await byCard()
  await page.getByText('This has already been ordered').waitFor()
  // Two requests in all, one for each purchase in cash. Turning to the card afterwards must send
  // no other and open no sheet.
  expect([sent(/\/checkout(\/bulk)?$/).length, await sheetOf(page).count()]).toEqual([2, 0])
  await close()
})

test('an hour that is paid as the network goes is booked after the next start, with one charge', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'samir', path: '/service/pastry-class'})
  await button(page, 'Book').click()
  const days = page.getByRole('button', {name: /^(Tues|Wednes|Thurs|Fri)day\b/})
  await button(page, 'Next month').click()
  // Next month holds no days that are past, and `:enabled` leaves out those that can't be booked.
  // `nth(4)` is the fifth that remains.
  await days.and(page.locator(':enabled')).nth(4).click()
  await page
    .getByRole('button', {name: /^\d\d:\d\d/})
    .first()
    .click()
  await page.getByTestId('bookButton').click()
  const sheet = sheetOf(page)
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  // Every try to book is dropped, up to a hundred, so tries that the app makes by itself fail as
  // well until the faults are cleared. The payment isn't touched.
  sandbox.faults.next('*/commerce/bookings', {drop: true, times: 100})
  await sheet.getByRole('button', {name: /^Pay/}).dblclick()
  await page.getByText(/^Your payment has arrived. Only the booking is missing/).waitFor()
  await button(page, 'Finish the booking').waitFor()

  sandbox.faults.clear()
  const mine = () =>
    [...sandbox.diary.bookings.values()].filter(
      ({customer_did, service_id}) =>
        customer_did === sandbox.accounts.samir.did && service_id === 'pastry-class',
    )
  // Counted before the reload, as the diary may hold bookings of this service for the same
  // customer already.
  const before = mine().length
  // Nothing is pressed after the reload, so the app must have kept the paid booking and must
  // finish it by itself. The single confirmation below shows that the card wasn't charged again.
  await page.reload()
  await expect.poll(() => mine().length).toBe(before + 1)
  expect(mine().at(-1)!.deposit_captured_cents).toBeGreaterThan(0)
  expect(sent(/\/confirm$/)).toHaveLength(1)
  await close()
})

test('whoever closed the sheet over the last piece can still pay for it', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/market'})
  await fillBasket(page, 'old-lamp')
  await page.getByRole('radio', {name: 'Card'}).click()
  // Each turn places the order and closes the sheet. If an unpaid try used up the last piece, the
  // next turn would never reach its “Pay” button.
  for (let turn = 0; turn < 3; turn++) {
    await place(page).click()
    await sheetOf(page).getByRole('button', {name: /^Pay/}).waitFor()
    await page.keyboard.press('Escape')
    await sheetOf(page).waitFor({state: 'detached'})
  }
  await reopen(page, '/basket')
  // Waits for the basket to be drawn, since “Sold out” would also be absent from a page that is
  // still empty.
  await button(page, 'Check out').waitFor()
  expect(await page.getByText('Sold out').count()).toBe(0)
  await close()
})
