/*
 * Follows services from both sides: a buyer asks for a price and a seller names one, and a seller
 * drafts, publishes and chooses among services. The tests act in the browser and then read the
 * sandbox's diary, whose entries are live objects that change as the app's requests come in.
 * Faults and the request log are emptied before each test, but the diary is not, so tests that
 * alter its entries for their own ends put back or remove what could disturb others.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'
import {takePhoto} from './shoot'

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

const sent = (method: string, path: RegExp) =>
  sandbox.requests.filter(one => one.method === method && path.test(one.path))

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const UPLOAD = /\/upload-image$/

/** As a notification leads there. */
async function openRequests(page: Page) {
  // The app has to be up before the page's global __preview is used, and the tab shows that it is.
  await page.getByRole('tab', {name: 'Today'}).waitFor()
  // This function runs inside the page, not in the test, so it can use nothing from the
  // surrounding code.
  await page.evaluate(() => {
    const {__preview} = globalThis as unknown as {__preview: {tapPush(data: object): void}}
    __preview.tapPush({source: 'mirvak', reason: 'quote_requested'})
  })
}

test('who asks for a price with photos gets one, as it was written out before it went', async () => {
  const buyer = await openPhone(sandbox, {as: 'amina', path: '/service/murals/book'})
  const asking = buyer.page
  await asking.getByTestId('quoteDescription').fill('The wall behind the shop')
  await pickPhotos(sandbox, asking, 2, 'Add photos')
  await asking.getByTestId('bookAddress').fill('Rue du Port 3, Asilah')
  // The second photo is lost. The next press sends that one alone.
  sandbox.faults.next('*/upload-image', {delayMs: 1})
  // Faults are used up in order: the first upload meets the harmless delay and passes, the second
  // meets the 500. Two uploads on the first press and one on the next make the 3 counted below;
  // sending both again would make 4.
  sandbox.faults.next('*/upload-image', {status: 500})
  await asking.getByTestId('bookButton').click()
  await asking.getByText('A photo could not be sent. Please try again.').waitFor()
  await asking.getByTestId('bookButton').click()
  await asking.getByText('Your request is on its way').waitFor()
  expect(sent('POST', UPLOAD)).toHaveLength(3)
  // A Map keeps the order of insertion, so the last entry is the newest request. The same object
  // is checked again after the seller has answered.
  const [request] = [...sandbox.diary.quotes.values()].slice(-1)
  expect(request.photos).toHaveLength(2)
  await buyer.close()

  const {page, problems, close} = await openPhone(sandbox, {as: 'sami'})
  await openRequests(page)
  const card = page.getByTestId(`sellerQuote-${request.id}`)
  // The last picture is the one that had to be sent twice, so opening it shows that it arrived.
  await card.getByRole('button', {name: 'Photo of the request'}).last().click()
  await button(page, 'Close the picture').waitFor()
  await page.keyboard.press('Escape')
  await button(page, 'Name a price').first().click()
  await page.getByTestId('sendQuote').click()
  await page.getByText('Enter an amount above 0.').waitFor()
  // The comma parts thousands: this is 1250 and not 1.25, stored as 125,000 cents. The app reads
  // the amount back before it is sent.
  await page.getByTestId('quoteAmount').fill('1,250')
  await page.getByText('reads: MAD 1,250').waitFor()
  await page.getByTestId('sendQuote').click()
  await page.getByText('Choose a day and a time.').waitFor()
  // A day in the next month is always still to come, whatever the date of the run. The pattern for
  // 15 wants the whole number.
  await button(page, 'Next month').click()
  await page
    .getByRole('dialog')
    .getByRole('button', {name: /\b15\b/})
    .click()
  await page.getByTestId('sendQuote').dblclick()
  await page.getByText('has your price').waitFor()
  const quotes = sent('POST', /\/quote$/)
  expect(quotes).toHaveLength(1)
  expect(request).toMatchObject({
    status: 'quoted',
    quote: {amount_cents: 125_000, currency: 'MAD', note: null},
  })
  // The offer holds for seven days from its sending. Some time has passed since, so the rest is
  // just under 7; the lower bound of 6.9 leaves about 2.4 hours for a slow run.
  const days = (Date.parse(request.quote!.valid_until!) - Date.now()) / 86_400_000
  expect(days).toBeGreaterThan(6.9)
  expect(days).toBeLessThanOrEqual(7)
  expect(problems).toEqual([])
  await close()
})

test('Back ends the search and the choice of services, and nothing on other pages', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  await page.getByRole('tab', {name: 'Services'}).click()
  const service = page.getByTestId('service-wheel')
  await button(page, 'Search services').click()
  // Words that fit no service make the wheel vanish, and its return after Escape proves that the
  // search has ended.
  await page.getByRole('textbox', {name: 'Search services'}).fill('choosing the blues')
  await service.waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  // A long press begins the choosing; a short click would not.
  await service.click({delay: 800})
  await page.getByText('1 chosen').waitFor()
  await button(page, 'Bookings').click()
  await page.getByTestId('tabs-BookingsHub').waitFor()
  // This Escape belongs to the bookings page and closes that alone. The choice beneath must still
  // stand, and the next Escape ends it.
  await page.keyboard.press('Escape')
  await page.getByTestId('tabs-BookingsHub').waitFor({state: 'detached'})
  await page.getByText('1 chosen').waitFor()
  await page.keyboard.press('Escape')
  await page.getByText('1 chosen').waitFor({state: 'detached'})
  await close()
})

test('a draft without a price is not published with the others', async () => {
  const {diary} = sandbox
  const wheel = diary.service('wheel')
  wheel.status = 'draft'
  // A copy with its own id and no price, put beside the real draft. Both get chosen, and just the
  // one with a price may become active.
  const bare = {...wheel, id: 'bare', title: 'Only a title', price: null, status: 'draft'}
  diary.services.set(bare.id, bare)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  await page.getByRole('tab', {name: 'Services'}).click()
  await page.getByTestId('service-bare').click({delay: 800})
  await page.getByTestId('service-wheel').click()
  await page.getByTestId('activateServices').dblclick()
  await page.getByText('1 of 2 can be booked now.').waitFor()
  expect([wheel.status, bare.status]).toEqual(['active', 'draft'])
  await close()
  // The diary outlives the test, so the extra service is taken out again.
  diary.services.delete(bare.id)
})

test('a service begins with its title, and can be booked once it is published', async () => {
  const {diary} = sandbox
  const {did} = sandbox.accounts.amina
  // Leaves the seller as the one active resource of her shop, which is the state of somebody who
  // works alone. The old staff_did is kept to be put back at the end.
  const [herself, ...others] = [...diary.resources.values()].filter(one => one.seller_did === did)
  const before = herself!.staff_did
  herself!.staff_did = did
  for (const one of others) one.is_active = false
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  await page.getByRole('tab', {name: 'Services'}).click()
  await page.getByTestId('addService').click()
  await page.getByTestId('newServiceTitle').fill('Repair of a broken bowl')
  await page.getByTestId('newServiceAdd').dblclick()
  await page.getByTestId('service-save-active').click()
  await page.getByText('Say what you want to get for it.').waitFor()
  await page.getByTestId('servicePrice').fill('90')
  await page.getByText('Buyers pay MAD 100').waitFor()
  await pickPhotos(sandbox, page, 2, 'Choose photos')
  await page.getByTestId('listingEditorPhoto-1').waitFor()
  await button(page, 'Take a photo').click()
  await takePhoto(page)
  await button(page, 'Use it').click()
  await page.getByTestId('listingEditorPhoto-2').waitFor()
  // The length is part of what must survive the failed save, and it returns as duration_minutes
  // 45.
  await button(page, '45 min').click()
  // A refusal keeps every word.
  sandbox.faults.next('*/services/*', {method: 'PATCH', status: 503, times: 4})
  await page.getByTestId('service-save-active').click()
  await page.getByText('The service is having trouble.').waitFor()
  expect(await page.getByTestId('servicePrice').inputValue()).toBe('90')
  // Drops whatever is left of the four planned failures, so that the next save gets through.
  sandbox.faults.clear()
  await page.getByTestId('service-save-active').click()
  await page.getByText('Saved. People can book it.').waitFor()

  await page.getByRole('button', {name: 'Repair of a broken bowl, MAD 100 · 45 min'}).waitFor()
  // The pattern ends at /services, so this counts the making of services and not the later saves:
  // the double click on add made one.
  expect(sent('POST', /\/services$/)).toHaveLength(1)
  const made = [...diary.services.values()].at(-1)
  expect(made).toMatchObject({status: 'active', price: 100, duration_minutes: 45})
  expect(made?.images).toHaveLength(3)
  // It takes the time of whoever works alone, so that nobody else books them for that hour.
  expect(diary.resourcesFor(made!.id)).toEqual([herself])
  herself!.staff_did = before
  for (const one of others) one.is_active = true
  // The browser reports the staged 503 answers as problems of its own; anything else still fails
  // the test.
  expect(problems.filter(one => !one.includes('503'))).toEqual([])
  await close()
})
