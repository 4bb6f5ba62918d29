/*
 * Plays a seller on the money page against one sandbox that serves the whole file. openMoney signs
 * an account in and taps through to the page; the tests then bend the backend through
 * sandbox.faults and sandbox.purse, and read sandbox.requests to see what was really sent. Faults
 * and the request log start afresh before each test, but balances and payouts do not, so a balance
 * is read first and compared with itself later.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  const {ask, backendToken} = callsTo(sandbox)
  // Nobody is paid who never said where the money goes.
  await ask('/api/v1/commerce/payouts/method', {
    method: 'PUT',
    token: await backendToken('amina'),
    body: {methodPreference: 'cash', beneficiaryName: 'Amina Haddad', phoneNumber: '0612 34 56'},
  })
})
// Setting length to 0 empties the shared log in place, so a count such as toHaveLength(1) speaks
// of the running test alone. Faults left by a test that stopped halfway go too.
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Without exact, a name also matches as part of a longer one: 'Ask for a payout' would find 'Ask
 * for a payout, MAD' as well.
 */
const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const sent = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end))

async function openMoney(as: string) {
  const phone = await openPhone(sandbox, {as, path: '/shop-home'})
  await button(phone.page, 'Money').tap()
  return phone
}

test('a seller sees what came in, what is owed, and why a payout failed', async () => {
  const {page, problems, close} = await openMoney('amina')
  const money = page.getByTestId('v1Money')
  await money.getByText('Cash this week').waitFor()
  const figure = (name: string) => money.getByTestId(`money-${name}-MAD`)
  await money.getByText('On delivery').waitFor()
  // \s also matches the no-break space that number formatting may put between currency and digits.
  for (const name of ['collected', 'owed', 'lost']) {
    expect(await figure(name).textContent()).toMatch(/^MAD\s[\d,]+/)
  }
  await expect.poll(() => money.getByText(/^Fri \d+ \w{3}$/).count()).toBe(2)

  await money.getByRole('button', {name: /^Payouts/}).tap()
  const failed = page.getByRole('button', {name: 'Payout of MAD 650, Failed'})
  expect(await failed.textContent()).toContain('The bank does not know this account number.')
  await failed.tap()
  const sheet = page.getByTestId('payoutSheet')
  await sheet.getByText('Via bank transfer').waitFor()
  await page.keyboard.press('Escape')
  await sheet.waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})

test('a payout is asked for once, whatever becomes of the answer', async () => {
  // Set before the page opens, so that no earlier load of the payout method slips through; it
  // stays in force until faults.clear() below.
  sandbox.faults.next('*/payouts/method', {status: 403, times: 99})
  const {page, close} = await openMoney('amina')
  await page.getByRole('button', {name: /^Payouts/}).tap()
  const ready = page.getByTestId('balance-MAD').getByText(/^MAD/)
  // Strips currency, spaces and thousands separators: 'MAD 1,234.50' becomes 1234.5.
  const balance = async () =>
    Number((await ready.textContent({timeout: 15_000}))!.replace(/[^\d.]/g, ''))
  const before = await balance()
  await button(page, 'Ask for a payout, MAD').tap()
  const sheet = page.getByTestId('askPayoutSheet')
  const amount = sheet.getByRole('textbox', {name: 'Amount'})
  const ask = button(page, 'Ask for a payout').last()
  // Nothing is asked for while nobody knows where it would go.
  await sheet.getByText('Your payout details could not be loaded').waitFor()
  expect(await ask.isDisabled()).toBe(true)
  sandbox.faults.clear()
  await button(page, 'Try again').tap()
  await button(page, 'All').tap()
  expect(await amount.inputValue()).toBe(String(before))
  // One hundredth above the balance is enough to be refused; toFixed(2) keeps rounding noise out
  // of the typed text.
  await amount.fill((before + 0.01).toFixed(2))
  // Nobody is promised what there is not.
  await sheet.getByText(/^Up to/).waitFor()
  // The button can still be tapped, but the limit is checked on the phone, so the log stays empty.
  await ask.tap()
  await sheet.getByText(/^You can have up to/).waitFor()
  expect(sent('/payouts/request')).toHaveLength(0)

  await amount.fill('٢٥٠٫٥')
  expect(await amount.inputValue()).toBe('250.5')
  await sheet.getByText(/Cash/).waitFor()
  sandbox.faults.ignoresKeys = true
  sandbox.faults.next('*/payouts/request', {lose: true})
  // Two taps and a lost answer, yet one request in the log: the page must learn of its success
  // without sending again. The balance falls by 250.5 once.
  await ask.dblclick()
  await page.getByText('You have asked for your payout').waitFor()
  await sheet.waitFor({state: 'detached'})
  await expect.poll(balance).toBe(before - 250.5)
  expect(await page.getByRole('button', {name: /^Payout of MAD 250.50/}).count()).toBe(1)
  expect(sent('/payouts/request')).toHaveLength(1)
  await close()
})

test('money that the bank sends back at once is not on its way', async () => {
  const {page, close} = await openMoney('amina')
  await page.getByRole('button', {name: /^Payouts/}).tap()
  await button(page, 'Ask for a payout, EUR').tap()
  await page.getByRole('textbox', {name: 'Amount'}).fill('20')
  // beforeEach does not reset the purse, so the test has to switch this back itself.
  sandbox.purse.failsPayouts = true
  await button(page, 'Ask for a payout').last().tap()
  const sheet = page.getByTestId('askPayoutSheet')
  await sheet.getByText('The bank sent the money back.').waitFor()
  sandbox.purse.failsPayouts = false
  await button(page, 'Ask for a payout').last().tap()
  await page.getByText('You have asked for your payout').waitFor()
  // The payout that came back and the second try. The sheet kept its amount, so nothing is typed
  // in between.
  expect(sent('/payouts/request')).toHaveLength(2)
  await close()
})

test('an answer that comes late closes no other sheet', async () => {
  const {page, close} = await openMoney('amina')
  await page.getByRole('button', {name: /^Payouts/}).tap()
  const amount = page.getByRole('textbox', {name: 'Amount'})
  await button(page, 'Ask for a payout, MAD').tap()
  await amount.fill('10')
  const held = sandbox.faults.hold('*/payouts/request')
  await button(page, 'Ask for a payout').last().tap()
  await held.arrived
  await page.keyboard.press('Escape')
  // The locator is looked up anew at each use. Waiting until the MAD field is gone makes the next
  // fill land in the EUR sheet.
  await amount.waitFor({state: 'detached'})
  await button(page, 'Ask for a payout, EUR').tap()
  await amount.fill('20')
  held.letGo()
  await page.getByText('You have asked for your payout').waitFor()
  expect(await amount.inputValue()).toBe('20')
  await button(page, 'Ask for a payout').last().tap()
  await amount.waitFor({state: 'detached'})
  // Matching against an array also fixes its length: two requests, in this order.
  expect(sent('/payouts/request').map(({body}) => body)).toMatchObject([
    {amount: 10, currency: 'MAD'},
    {amount: 20, currency: 'EUR'},
  ])
  await close()
})

test('whom the card processor pays has the money at once', async () => {
  const {page, close} = await openMoney('lea')
  await page.getByRole('button', {name: /^Payouts/}).tap()
  await button(page, 'Pay out now, EUR').tap()
  await page.getByRole('textbox', {name: 'Amount'}).fill('40')
  await button(page, 'Pay out now').last().tap()
  await page.getByText('Your money is on its way').waitFor()
  expect(sent('/payouts/instant')).toMatchObject([{body: {amount: 40, currency: 'EUR'}}])
  await close()
})
