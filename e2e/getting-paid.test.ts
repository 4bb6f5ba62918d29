/*
 * Follows money out of the app: diamonds cashed out, payout details, an identity check and
 * payments recorded by hand. Answers are lost or refused on purpose, and balances and the request
 * log then show whether something was done twice. All tests share one sandbox; faults and the log
 * are cleared before each, but accounts and saved details stay. So the test of a seller without
 * payout details has to come before the one that saves them.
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
  // Emptied in place, so that the sandbox and the tests go on using the same array.
  sandbox.requests.length = 0
})
afterAll(async () => {
  // The browser goes first, so that no open page is left asking a server that has closed.
  await closeBrowser()
  await sandbox.close()
})

/**
 * Exactness applies to names given as text; a pattern matches as it is written.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true})
/**
 * The pattern is tested against the path alone, and its closing $ keeps longer paths out.
 */
const sent = (method: string, end: RegExp) =>
  sandbox.requests.filter(request => request.method === method && end.test(request.path))
const opened = (page: Page) =>
  page.evaluate(() => (globalThis as unknown as {__preview: {opened: string[]}}).__preview.opened)

test('diamonds are cashed out once, whatever the network does, and come back with a cancel', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/wallet'})
  const own = page.getByTestId('walletDiamonds')
  await own.getByText('2,400').waitFor()
  await button(page, 'Cash out').click()
  await page.getByTestId('walletDiamondsCashOut').click()
  const amount = page.getByTestId('walletDiamondsAmount')
  await amount.fill('900')
  await page.getByTestId('walletDiamondsNext').click()
  // 900 is under the least amount, so the form stays open and the amount can be corrected in
  // place.
  await page.getByText(/^The least that is paid out is 1,000 diamonds/).waitFor()

  // What was typed outlasts a look at the method.
  await amount.fill('1000')
  await page.getByTestId('walletDiamondsMethod').click()
  await button(page, 'Back').last().click()
  await page.getByTestId('walletDiamondsCashOut').click()
  expect(await amount.inputValue()).toBe('1000')
  await page.getByTestId('walletDiamondsNext').click()

  sandbox.faults.ignoresKeys = true
  // The request is carried out but its answer never arrives. Asking a second time would take
  // another 1,000 diamonds and leave 400, so the 1,400 below shows that it was made once.
  sandbox.faults.next('*/payouts/request', {lose: true})
  await page.getByTestId('walletDiamondsConfirm').dblclick()
  await page.getByText(/^You have asked for \$5/).waitFor()
  await page.getByTestId('walletDiamondsSentDone').click()
  await own.getByText('1,400').waitFor()

  await button(page, 'Cash out').click()
  await page.getByTestId('walletDiamondsHistory').click()
  const rows = page.locator('[data-testid^="walletDiamondsRequest-"]')
  await rows.first().waitFor()
  // Six with the new request, which stands first.
  expect(await rows.count()).toBe(6)
  expect(await rows.first().textContent()).toMatch(/^\$5.*1,000 diamonds.*Pending$/)
  await rows.first().click()
  // The backend cancels it, and its answer is lost.
  sandbox.faults.next('*/payouts/request/*', {lose: true, method: 'DELETE'})
  await page.getByTestId('walletDiamondsCancel').dblclick()
  await expect.poll(() => rows.first().textContent()).toMatch(/Cancelled$/)
  // The one request that was declined before keeps its word, and the cancelled one must not be
  // shown as declined.
  expect(await rows.getByText('Declined').count()).toBe(1)
  await own.getByText('2,400').waitFor()
  // The two lost answers are reported as problems under this path and are expected; anything else
  // fails the test.
  expect(problems.filter(problem => !problem.includes('/payouts/request'))).toEqual([])
  await close()
})

/**
 * Goes the way a seller would, from the shop through Money to a row. The patterns fix just the
 * start of a row's name, as more text may follow. The caller closes the phone.
 */
async function openFromMoney(as: string, row: RegExp) {
  const phone = await openPhone(sandbox, {as, path: '/shop-home'})
  await button(phone.page, 'Money').click()
  await phone.page.getByTestId('v1Money').getByRole('button', {name: row}).click()
  return phone
}

test('whoever asks for a payout, and never said where it goes, is led there', async () => {
  const {page, close} = await openFromMoney('amina', /^Payouts/)
  await button(page, 'Ask for a payout, MAD').click()
  await button(page, 'Say where to send it').click()
  await page.getByTestId('payout-beneficiaryName').waitFor()
  await close()
})

test('a seller says where the money goes; bank details go with a bank transfer only', async () => {
  const {page, problems, close} = await openFromMoney('amina', /^Getting paid/)
  const country = page.getByTestId('countrySelector')
  await country.getByText('Morocco').waitFor()
  const details = page.getByTestId('toPayoutDetails')
  await details.click()
  const field = (name: string) => page.getByTestId(`payout-${name}`)
  const save = page.getByTestId('savePayoutDetails')
  await field('beneficiaryName').fill('Amina Haddad')
  await field('bankName').fill('Chaabi')
  // A name and a bank are not enough for a transfer: saving stays off until the account number is
  // there.
  expect(await save.isDisabled()).toBe(true)
  await field('accountNumber').fill('MA64 1234 5678 9012')
  sandbox.faults.next('*/payouts/method', {status: 500, method: 'PUT'})
  await save.click()
  await page
    .getByText(/^The service is having trouble/)
    .first()
    .waitFor()
  expect(await field('accountNumber').inputValue()).toBe('MA64 1234 5678 9012')
  await save.dblclick()
  await details.getByText(/Bank transfer · .*Chaabi.* · .*•••• 9012/).waitFor()
  // The refused save and one more. The double tap has sent a single request.
  expect(sent('PUT', /payouts\/method$/)).toHaveLength(2)

  await details.click()
  await button(page, 'How you want to be paid: Cash').click()
  await field('phoneNumber').fill('0612 34 56')
  await save.click()
  // The last three digits are shown here, where the longer account number showed four.
  await details.getByText(/Cash · .*•••• 456/).waitFor()
  // The bank and account number saved before must be gone from the request once cash is chosen,
  // not sent along.
  expect(sent('PUT', /payouts\/method$/).at(-1)?.body).toEqual({
    methodPreference: 'cash',
    beneficiaryName: 'Amina Haddad',
    phoneNumber: '0612 34 56',
  })

  await country.click()
  await page.getByTestId('countrySearch').fill('fra')
  await page.getByTestId('country-FR').click()
  await page.getByTestId('connectAccount').click()
  await expect.poll(() => opened(page)).toEqual(['https://cards.example/onboarding'])
  // Choosing the country saves that one field, and connecting the account does not save the store
  // again.
  expect(sent('PUT', /commerce\/store$/).map(({body}) => body)).toEqual([{sellerCountry: 'FR'}])
  expect(problems.filter(problem => !problem.includes('/payouts/method'))).toEqual([])
  await close()
})

test('a check of who somebody is opens over the app, and is read again on the way back', async () => {
  const {page, close} = await openFromMoney('amina', /^Confirm who you are/)
  await page.getByTestId('startIdentityCheck').dblclick()
  await page.getByText('Being checked').waitFor()
  expect(await opened(page)).toEqual(['https://cards.example/identity'])
  // Tapped twice, but one check is started and one page opened.
  expect(sent('POST', /kyc\/start$/)).toHaveLength(1)
  // The verdict is set behind the page's back, so it can only show up if the page asks again.
  sandbox.purse.identities.set(sandbox.accounts.amina.did, 'verified')
  await page.evaluate(() => {
    const {appState} = (
      globalThis as unknown as {__preview: {appState: {set(state: string): void}}}
    ).__preview
    // Leaving and returning, in this order, is what a phone reports when somebody comes back from
    // the check.
    appState.set('background')
    appState.set('active')
  })
  await page.getByText('Confirmed').waitFor()
  expect(await page.getByTestId('startIdentityCheck').count()).toBe(0)
  await close()
})

test('an administrator records a payment by hand once; nobody else is told who is owed', async () => {
  sandbox.settings.IS_INTERNAL = 'true'
  const openList = async (as: string) => {
    const phone = await openPhone(sandbox, {as, path: '/settings'})
    await phone.page.getByText('Every screen').click()
    await phone.page.getByTestId('open-ManualPayout').click()
    return phone
  }
  const other = await openList('karim')
  await other.page.getByText('Only for administrators').waitFor()
  await other.close()

  const {page, close} = await openList('omar')
  const list = page.getByTestId('manualPayoutScreen')
  // The space after the currency may be a non-breaking one, which \s matches as well.
  await list.getByRole('button', {name: /MAD\s3,120$/}).click()
  const amount = page.getByTestId('manual-platformAmount')
  const record = page.getByTestId('recordPayout')
  // A comma is turned down here rather than guessed at, and nothing is sent. The spaces around
  // 50.5 further down are dropped.
  await amount.fill('50,5')
  await record.click()
  await page.getByText('Check the numbers above.').waitFor()
  expect(sent('POST', /admin\/paid$/)).toHaveLength(0)
  await amount.fill(' 50.5 ')
  sandbox.faults.next('*/admin/paid', {lose: true})
  await record.dblclick()
  await page.getByText(/^We can’t reach the network/).waitFor()
  // The first try was recorded although the page heard nothing of it. Trying again must not count
  // twice: 3,120 - 50.50 is 3,069.50, while two payments would leave 3,019.
  await record.click()
  await page.getByText('The payment is recorded').waitFor()
  await list.getByText(/MAD\s3,069\.50/).waitFor()
  expect(sent('POST', /admin\/paid$/).at(-1)?.body).toEqual({
    sellerDid: expect.any(String),
    platformCurrency: 'MAD',
    platformAmount: 50.5,
    disbursementMethod: 'bank_transfer',
    requestKey: expect.any(String),
  })
  // The sandbox is shared, so the setting is taken back.
  delete sandbox.settings.IS_INTERNAL
  await close()
})
