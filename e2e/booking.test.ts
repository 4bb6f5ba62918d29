import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {book} from '../sandbox/backend/bookings/making'
import type {Sandbox} from '../sandbox/server'
import {shiftKey} from '../src/lib/days'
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

const sent = (path: RegExp) =>
  sandbox.requests
    .filter(request => request.method === 'POST' && path.test(request.path))
    .map(({body}) => body as Record<string, unknown>)
const holds = () => sent(/\/holds$/)
const bookings = () => sent(/\/bookings$/)

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})

/** A working day that no seeded booking touches, by the name that its button has. */
function someDay(days = 20, timeZone?: string) {
  const today = new Date().toLocaleDateString('sv', {timeZone})
  let day = shiftKey(today, days)
  while (new Date(`${day}T12:00`).getDay() === 0) day = shiftKey(day, 1)
  const date = new Date(`${day}T12:00`)
  const name = date.toLocaleDateString('en-GB', {weekday: 'long', day: 'numeric', month: 'long'})
  const months = date.getMonth() + 1 - Number(today.slice(5, 7))
  return {day, name, months: (months + 12) % 12}
}

async function pick(page: Page, {name, months}: ReturnType<typeof someDay>, time: string) {
  for (let month = 0; month < months; month++) await button(page, 'Next month').click()
  await button(page, name).click()
  await page.getByRole('button', {name: new RegExp(`^${time}`)}).click()
}

/** Others book all places of a lesson, with both of its teachers. */
function fill(startsAt: string) {
  const starts = Date.parse(startsAt)
  for (const teacher of ['karim-teaches', 'houda-teaches']) {
    book(sandbox.diary, {
      id: teacher,
      service_id: 'surf-lesson',
      customer_did: null,
      customer_name: 'A class',
      customer_email: null,
      customer_phone: null,
      party_size: 6,
      resource_ids: [teacher],
      starts_at: startsAt,
      ends_at: new Date(starts + 2 * 3600_000).toISOString(),
      booking_unit: 'slot',
      date_from: null,
      date_to: null,
      quote_request_id: null,
      quote_amount_cents: null,
    })
  }
}

test('whoever is too late is told so, or that it costs more by now, and loses nothing but the time', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/service/surf-lesson/book'})
  const day = someDay(24)
  await pick(page, day, '10:00')
  await page.getByTestId('bookNote').fill('We have never stood on anything.')
  fill(new Date(`${day.day}T10:00`).toISOString())
  await page.getByTestId('bookButton').click()
  await page.getByText('That time is taken').waitFor()
  await page.getByRole('button', {name: /^10:00/}).waitFor({state: 'detached'})
  expect(bookings()).toEqual([])
  await page.getByRole('button', {name: /^14:00/}).click()
  sandbox.diary.service('surf-lesson').price = 395
  await page.getByTestId('bookButton').click()
  await page.getByText('The seller has changed the offer. Nothing has been booked yet.').waitFor()
  expect(bookings()).toEqual([])
  await page.getByTestId('bookButton').click()
  await page.getByText('See you there.').waitFor()
  expect(bookings()).toMatchObject([{note: 'We have never stood on anything.'}])
  await close()
})

test('a guest signs in at the last step, and finds all as it was', async () => {
  const {page, close} = await openPhone(sandbox, {path: '/service/surf-lesson/book'})
  const day = someDay(27)
  await pick(page, day, '09:30')
  await page.getByTestId('bookPhone').fill('+212 612 345 678')
  await page.getByTestId('bookButton').click()
  await button(page, 'Sign in').click()
  const {handle, password} = sandbox.accounts.leila
  await page.getByLabel('Username, e-mail or phone number', {exact: true}).fill(handle)
  await page.getByLabel('Password', {exact: true}).fill(password)
  await button(page, 'Sign in').click()
  await page.getByTestId('loggedOut').waitFor({state: 'detached'})
  await expect.poll(() => page.getByTestId('bookName').inputValue()).not.toBe('')
  expect(await page.getByTestId('bookPhone').inputValue()).toBe('+212 612 345 678')
  expect(holds()).toEqual([])
  await page.getByTestId('bookButton').click()
  await page.getByText('See you there.').waitFor()
  expect(holds()).toMatchObject([{starts_at: new Date(`${day.day}T09:30`).toISOString()}])
  await close()
})

test('a job without a price: words and photos go to the seller, once', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/service/murals'})
  await page.getByText('On request').waitFor()
  await button(page, 'Ask for a price').click()
  await page.getByTestId('bookButton').click()
  await page.getByText('Write what you need.').waitFor()
  await page.getByText('Enter where the seller should come.').waitFor()
  await page.getByTestId('quoteDescription').fill('Four metres of kitchen, looking at the sea.')
  await page.getByTestId('bookAddress').fill('Avenue Laalou 3, Rabat')
  // On a phone, the library closes long before its pictures are read.
  await page.evaluate(() => {
    const read = createImageBitmap
    globalThis.createImageBitmap = async (picture: ImageBitmapSource) => {
      await new Promise(done => setTimeout(done, 1000))
      return read(picture)
    }
  })
  await addPhotos(page, 2)
  await page.getByTestId('bookButton').dblclick()
  await page.getByText('Your request is on its way').waitFor()
  const asked = sent(/quote-requests$/)
  expect(asked).toMatchObject([
    {
      description: 'Four metres of kitchen, looking at the sea.',
      photos: [expect.stringMatching(/^http/), expect.stringMatching(/^http/)],
      address: {text: 'Avenue Laalou 3, Rabat'},
    },
  ])
  await button(page, 'Your quotes').click()
  await page.getByText('Four metres of kitchen, looking at the sea.').last().waitFor()
  await close()
})

test('whoever leaves, or closes the card sheet, gives the time back', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/service/pastry-class/book'})
  await page.evaluate(() => {
    Object.assign((globalThis as unknown as {__preview: object}).__preview, {cardSheet: 'close'})
  })
  await pick(page, someDay(22), '09:00')
  await page.getByTestId('bookButton').click()
  const released = () => sandbox.requests.filter(({method}) => method === 'DELETE').length
  await expect.poll(released).toBe(1)
  expect(bookings()).toEqual([])
  // The time is still chosen: one more press is enough.
  expect(await page.locator('[aria-label^="09:00"][aria-selected=true]').count()).toBe(1)

  const prepared = () => sent(/prepare-payment$/).length
  const before = prepared()
  const late = sandbox.faults.hold('*/commerce/holds')
  await page.getByTestId('bookButton').click()
  await late.arrived
  await page.keyboard.press('Escape')
  await page.getByTestId('bookServiceScreen').waitFor({state: 'detached'})
  late.letGo()
  await expect.poll(released).toBe(2)
  expect(prepared()).toBe(before)
  await close()
})

test('a post that announces a service leads to it, from the feed and from its thread', async () => {
  sandbox.faults.next('*/services/by-post/bulk', {method: 'POST', delayMs: 2500})
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: `/profile/${sandbox.accounts.karim.handle}`,
  })
  const bar = page.getByRole('button', {name: /^Surf lesson for first-timers, MAD/})
  const post = page.getByText('Lesson one: the sea moves first.')
  // Its post is drawn below what is in sight, and so the bar comes however late the answer is.
  await bar.first().scrollIntoViewIfNeeded()
  await bar.first().click()
  await page.getByTestId('serviceDetailScreen').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('serviceDetailScreen').waitFor({state: 'detached'})
  await post.first().click()
  await page.getByTestId('threadReplyTo').waitFor()
  await bar.last().click()
  await page.getByTestId('serviceDetailScreen').waitFor()
  // No post is looked up twice.
  const asked = sent(/services\/by-post\/bulk$/).flatMap(({uris}) => uris as string[])
  expect(asked).toHaveLength(new Set(asked).size)
  await close()
})

/** Pictures from the sandbox, as the phone's library would give them. */
async function addPhotos(page: Page, count: number) {
  const {images} = sandbox.diary.service('murals')
  const files = images.slice(0, count).map(async (address, at) => {
    const reply = await fetch(new URL(address, sandbox.address))
    const buffer = Buffer.from(await reply.arrayBuffer())
    return {name: `${at}.jpg`, mimeType: 'image/jpeg', buffer}
  })
  const [library] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, 'Add photos').click(),
  ])
  await library.setFiles(await Promise.all(files))
}

test('a class in Meknès begins at nine for whoever books it in New York', async () => {
  const timeZone = 'America/New_York'
  const path = '/service/pastry-class'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path, timeZone})
  await button(page, 'Book').click()
  await pick(page, someDay(20, timeZone), '0?9:00')
  await page.getByText('Local time in Casablanca').waitFor()
  await close()
})
