/*
 * Runs a seller's terms and a buyer's use of them through a real browser against a sandbox server
 * that the whole file shares. What one test makes stays for the next: the faults and the request
 * log are reset between tests, the data is not. Several steps follow one pattern: the answer to a
 * write is set to be lost, the button is tapped twice, the screen must still report success, and
 * the log must hold exactly one such request. The log is therefore read after the screen has
 * settled.
 */
import {readFileSync} from 'node:fs'
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.faults.clear()
  // Emptied so that the counts made through `sent` begin at zero in each test.
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const COMMERCE = '/api/v1/commerce'
const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
/**
 * Looks at the log as it stands at the moment of the call. The patterns that end in `$` leave out
 * longer paths: `/shipping/zones` counts, `/shipping/zones/7` does not.
 */
const sent = (method: string, path: RegExp) =>
  sandbox.requests.filter(one => one.method === method && path.test(one.path))

/** Lea at the checkout of one of amina's bowls, which goes to Morocco. */
async function checkOut() {
  const phone = await openPhone(sandbox, {as: 'lea', path: '/product/small-plate'})
  const {page} = phone
  await button(page, 'Add to the basket').click()
  await page.getByText('Added to your basket').waitFor()
  await reopen(page, '/basket')
  await button(page, 'Check out').click()
  await page.getByTestId('checkoutTotal').waitFor()
  return phone
}

test('a zone for Morocco with a rate of 30 dirhams is what a buyer is offered, and a code counts today', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  await page.getByTestId('door-ShippingZones').click()
  await button(page, 'Add a delivery zone').last().click()
  await page.getByTestId('zoneName').fill('Home')
  // Saved without a country to bring up the refusal. The count of one further down covers this tap
  // as well, so a refused form may not send anything.
  await page.getByTestId('saveZone').click()
  await page.getByText('Choose at least one country.').waitFor()
  await page.getByTestId('zoneCountries').click()
  await page.getByTestId('zoneCountry-MA').click()
  await page.getByTestId('rateName').fill('Own van')
  // This is 30 in Arabic-Indic digits. The buyer later has to see MAD 30, which shows that the
  // digits were read as a number.
  await page.getByTestId('rateAmount').fill('٣٠')

  // The answer is lost, and the button is tapped twice: one zone.
  sandbox.faults.next(`${COMMERCE}/shipping/zones`, {lose: true, method: 'POST'})
  await page.getByTestId('saveZone').dblclick()
  await page.getByText('The zone is added').waitFor()
  await page.getByText('Own van').waitFor()
  expect(sent('POST', /\/shipping\/zones$/)).toHaveLength(1)

  await page.keyboard.press('Escape')
  await page.getByTestId('door-Discounts').click()
  await page.getByTestId('newDiscount').click()
  // Typed with spaces around it and in small letters, and expected in the request as `TODAY10`, so
  // the code is tidied before it is sent.
  await page.getByTestId('discount-code').fill(' today10 ')
  await page.getByTestId('discount-discountValue').fill('101')
  await page.getByTestId('saveDiscount').click()
  await page.getByText('It can’t be more than 100%.').waitFor()
  expect(sent('POST', /\/discounts$/)).toHaveLength(0)
  // A decimal comma has to be understood too: `12,5` comes back as 12.5% off.
  await page.getByTestId('discount-discountValue').fill('12,5')
  await page.getByTestId('discountLastDay').click()
  // The exact match matters for short numbers: on the 3rd, a loose one would also find 13, 23 and
  // 30.
  const today = String(new Date().getDate())
  await page.getByTestId('discountSheet').getByText(today, {exact: true}).first().click()
  await page.getByTestId('saveDiscount').click()
  await page.getByTestId('discount-TODAY10').getByText('12.5% off').waitFor()
  // A code lasts to the final millisecond of its last day in local time. In a zone one hour ahead
  // of UTC, 23:59:59.999 is sent as 22:59:59.999Z, so the browser and this process must share a
  // time zone.
  const midnight = new Date()
  midnight.setHours(23, 59, 59, 999)
  const [{body}] = sent('POST', /\/discounts$/)
  expect(body).toMatchObject({code: 'TODAY10', expiresAt: midnight.toISOString()})
  await close()

  const buyer = await checkOut()
  const shop = buyer.page
  await shop.getByTestId('addressCountry').click()
  await shop.getByTestId('country-MA').click()
  await shop.getByText('Own van').waitFor()
  // The lookahead refuses MAD 300 but lets MAD 30.00 through, and `\s` also accepts a no-break
  // space.
  await shop
    .getByText(/MAD\s30(?!\d)/)
    .first()
    .waitFor()
  await shop.getByTestId('discountCode').fill('today10')
  await button(shop, 'Apply').click()
  await shop.getByText(/^It takes MAD.*off/).waitFor()
  await buyer.close()
})

test('customers are found, reached and taken along, and a partner is approved once', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await page.getByRole('button', {name: /^Customers/}).click()
  const rows = page.locator('[data-testid^="customer-"]')
  await rows.first().waitFor()
  await button(page, 'Search customers').click()
  await page.getByRole('textbox', {name: 'Search customers'}).fill('martin')
  await expect.poll(() => rows.count()).toBe(1)
  await rows.first().click()
  await page.getByTestId('customerWhatsApp').click()
  const opened = () => page.evaluate('__preview.opened') as Promise<string[]>
  await expect.poll(async () => (await opened()).at(-1)).toMatch(/^https:\/\/wa\.me\/\d+$/)
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  await page.getByTestId('toPartners').waitFor()

  // The wait starts before the tap, because a download that begins earlier than its listener would
  // be missed.
  const file = page.waitForEvent('download')
  await page.getByTestId('exportCustomers').click()
  const table = readFileSync(await (await file).path(), 'utf8')
  // Trimming drops a closing line break, which would otherwise count as one more line.
  expect(table.trim().split('\r\n')).toHaveLength(61)
  // A cell that begins with an equals sign gets an apostrophe in front, so that a spreadsheet
  // shows it as text and doesn't calculate it.
  expect(table).toContain(`"'=1+1"`)

  await page.getByTestId('toPartners').click()
  const approve = page.getByTestId('approveApplication')
  await expect.poll(() => approve.count()).toBe(3)
  sandbox.faults.next(`${COMMERCE}/affiliate/applications/*`, {lose: true, method: 'PATCH'})
  await approve.first().dblclick()
  await page.getByRole('alertdialog').getByText('Approve', {exact: true}).last().click()
  await page.getByText('The application is approved.').waitFor()
  await expect.poll(() => approve.count()).toBe(2)
  expect(sent('PATCH', /applications/)).toHaveLength(1)
  await close()
})

test('an application whose answer is lost has been made, and is told so', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'lea', path: '/me'})
  await page.getByText('Your commissions').click()
  await page.getByTestId('toAffiliateMarketplace').click()
  await page
    .getByRole('button', {name: /^Apply to recommend/})
    .first()
    .click()
  // The request reaches the server and its answer doesn't come back, so the screen has to find out
  // that the application exists instead of reporting a failure.
  sandbox.faults.next(`${COMMERCE}/affiliate/applications`, {lose: true, method: 'POST'})
  await page.getByTestId('sendApplication').dblclick()
  await page.getByText('You have applied').waitFor()
  expect(sent('POST', /applications$/)).toHaveLength(1)
  await close()
})
