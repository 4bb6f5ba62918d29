/*
 * Follows a buyer through bookings and quotes: cancelling with a refund, paying a deposit, asking
 * for another time, accepting and withdrawing. What the page says is held against sandbox.diary,
 * where the sandbox keeps its bookings, quotes and services, and against the log of requests. The
 * tests share one sandbox, and all but the first use 'quote-gate', so those that change the diary
 * beforehand put it back at the end. The last test accepts that quote for good and has to stay
 * behind the others.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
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

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
/**
 * Only POSTs count, so reading the same path does not disturb the numbers.
 */
const sent = (path: RegExp) =>
  sandbox.requests.filter(one => one.method === 'POST' && path.test(one.path))
/** Prices keep their parts together. */
const plain = async (text: Promise<string | null>) => (await text)?.replace(/\s/g, ' ')

test('what cancelling gives back is said before, and given back', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/purchases?tab=bookings',
  })
  await page.getByTestId('myBooking-booking-pastry').click()
  const screen = page.getByTestId('myBookingScreen')
  await screen.getByText(/You can cancel for free up to 24 hours/).waitFor()

  const cancel = button(page, 'Cancel the booking')
  const question = page.getByRole('alertdialog')
  await cancel.click()
  // Backing out of the question must send nothing.
  await question.getByText('Keep it').click()
  expect(sent(/cancel$/)).toEqual([])

  // The first try is refused. The booking has to stay confirmed and the question must be ready to
  // be asked again.
  sandbox.faults.next('*/bookings/booking-pastry/cancel', {
    status: 409,
    body: {success: false, error: {message: 'The kitchen is already busy', code: 'BUSY'}},
  })
  await cancel.click()
  // Read while the question is open, because it is gone once answered; the sum is compared with
  // the message after the cancelling.
  const promised = await plain(question.getByText(/^You get .* back/).textContent())
  await question.getByText('Cancel the booking').click()
  await page.getByText('The kitchen is already busy').waitFor()
  await screen.getByText('Confirmed').waitFor()

  await cancel.click()
  await question.getByText('Cancel the booking').dblclick()
  const told = page.getByText(/^The booking is cancelled\. You get/)
  // The closing \d leaves out punctuation that the class before it would swallow: 'MAD 420.' gives
  // 'MAD 420'. The diary holds the same sum in cents, 42,000.
  const [amount] = /MAD [\d,.]+\d/.exec(promised!)!
  expect(amount).toBe('MAD 420')
  expect(await plain(told.textContent())).toContain(amount)
  await screen.getByText(/^You cancelled it on/).waitFor()
  expect(sandbox.diary.bookings.get('booking-pastry')).toMatchObject({refunded_cents: 42_000})
  expect(await cancel.count()).toBe(0)
  // One refused and one that went through; the double click adds none.
  expect(sent(/cancel$/)).toHaveLength(2)
  // The browser itself logs a failed load for the 409, which is expected here.
  expect(problems.filter(text => !/Failed to load/.test(text))).toEqual([])
  await close()
})

test('whoever answers a price too late can write to its seller', async () => {
  const request = sandbox.diary.quotes.get('quote-gate')!
  // A shallow copy is enough because the next line puts a new object in request.quote instead of
  // writing into the old one. Object.assign can then bring the old quote back.
  const before = {...request}
  request.quote = {...request.quote!, valid_until: new Date(Date.now() - 1000).toISOString()}
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/quotes'})
  const card = page.getByTestId('quote-quote-gate')
  await card.getByText('Expired').waitFor()
  await card.getByRole('button', {name: 'Write to the seller'}).click()
  await page.getByPlaceholder('Write a message').waitFor()
  Object.assign(request, before)
  await close()
})

test('where a deposit is due, the button of an offer says what the card sheet asks for', async () => {
  const murals = sandbox.diary.services.get('murals')!
  const before = {...murals}
  // 30 percent of the quoted MAD 1,250 is the MAD 375 that both buttons must show.
  Object.assign(murals, {payment_mode: 'deposit', deposit_type: 'percent', deposit_value: 30})
  sandbox.diary.cardSellers.add(murals.seller_did)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/quotes'})
  // Found by its accessible name, which begins with Accept although the visible text says Pay.
  const accept = page.getByTestId('quote-quote-gate').getByRole('button', {name: /^Accept/})
  await expect.poll(() => plain(accept.textContent())).toBe('Pay MAD 375')
  await accept.tap()
  const pay = page.getByTestId('outsideSheet').getByRole('button', {name: /^Pay/})
  await expect.poll(() => plain(pay.textContent())).toContain('375')
  await page.keyboard.press('Escape')
  await page.getByText('Nothing was paid. The price still stands.').waitFor()
  // Both agreed: what is left is the deposit.
  const left = page.getByTestId('quote-quote-gate').getByRole('button', {name: /^Pay/})
  await expect.poll(() => plain(left.textContent())).toBe('Pay MAD 375')
  Object.assign(murals, before)
  sandbox.diary.cardSellers.delete(murals.seller_did)
  // Accepting moved the quote on although nothing was paid; the tests after this one need it open
  // again.
  sandbox.diary.quotes.get('quote-gate')!.status = 'quoted'
  await close()
})

test('whose time somebody else has by now is led to asking for another one', async () => {
  const {diary} = sandbox
  const {preferred_at} = diary.quotes.get('quote-gate')!
  // Whichever booking comes first lends its remaining fields. The spread copies it, so the
  // original stays as it was.
  const [any] = diary.bookings.values()
  // Takes the very hour the quote asks for: same service, same start, and an end 3,600,000 ms
  // later.
  diary.bookings.set('first', {
    ...any!,
    id: 'first',
    service_id: 'murals',
    resource_ids: [],
    status: 'confirmed',
    starts_at: preferred_at!,
    ends_at: new Date(Date.parse(preferred_at!) + 3600_000).toISOString(),
  })
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/quotes'})
  const card = page.getByTestId('quote-quote-gate')
  await card.getByRole('button', {name: /^Accept/}).tap()
  await card.getByText('This time is taken.').waitFor()
  await card.getByRole('button', {name: 'Ask for another time'}).tap()
  const message = page.getByPlaceholder('Write a message')
  await expect
    .poll(() => message.inputValue())
    .toBe('Is there another time for “A mural on your wall”?')
  // Left in place, it would block the accepting in the next test.
  diary.bookings.delete('first')
  await close()
})

test('a price is accepted once, and becomes one booking; another request is taken back', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/purchases'})
  await page.getByTestId('myPurchasesTabs').getByRole('tab', {name: 'Quotes'}).click()
  await page.getByTestId('myQuote-quote-gate').click()
  const accept = page.getByTestId('quote-quote-gate').getByRole('button', {name: /^Accept/})
  await expect.poll(() => plain(accept.textContent())).toBe('Accept MAD 1,250')
  await accept.dblclick()
  const booking = page.getByTestId('myBookingScreen')
  await booking.getByText('A mural on your wall').waitFor()
  await expect.poll(() => plain(booking.textContent())).toContain('MAD 1,250')
  expect(sent(/accept$/)).toHaveLength(1)
  // The sandbox is asked as well: exactly one booking may carry this quote, at 125,000 cents,
  // which is MAD 1,250.
  const made = [...sandbox.diary.bookings.values()].filter(
    ({quote_request_id}) => quote_request_id === 'quote-gate',
  )
  expect(made).toMatchObject([{quote_amount_cents: 125_000}])

  await page.keyboard.press('Escape')
  await page.getByTestId('quote-quote-gate').getByText('Booked').waitFor()
  // Checked before the next fault, whose lost answer may itself be noted as a problem.
  expect(problems).toEqual([])
  // Its answer is lost: the seller has heard it all the same.
  sandbox.faults.next(/withdraw$/, {method: 'POST', lose: true})
  await page.getByTestId('quote-quote-wall').getByRole('button', {name: 'Withdraw'}).click()
  await page.getByRole('alertdialog').getByText('Withdraw', {exact: true}).click()
  await page.getByTestId('quote-quote-wall').getByText('Withdrawn').waitFor()
  await page.getByText('Your request is withdrawn').waitFor()
  await close()
})
