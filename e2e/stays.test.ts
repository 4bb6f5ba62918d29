/*
 * Books stays the way a guest would and checks the gesture that closes a room. Both tests start on
 * the list of stays, which a shared opener reaches through the home screen and returns together
 * with a way to find a tile. Dates are reckoned from today, so that the nights asked for lie ahead
 * on whatever day the tests run. A night taken by somebody else is written into the sandbox's
 * diary beforehand, and its request log then shows how many holds and bookings really went out.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Counts in calendar days of the local zone, not in spans of 24 hours, so a change of the clocks
 * doesn't shift the result. A day past the end of the month is carried over: on 30 April, two days
 * on is 32 April, which becomes 2 May.
 */
const inDays = (days: number, hours = 0) => {
  const date = new Date()
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, hours)
}
/**
 * Writes a day as the calendar's buttons label it; the pattern in the test finds them by this
 * text.
 */
const nameOf = (days: number) =>
  inDays(days).toLocaleDateString('en-GB', {weekday: 'long', day: 'numeric', month: 'long'})

async function openStays(options: PhoneOptions) {
  const phone = await openPhone(sandbox, {path: '/home', ...options})
  const {page} = phone
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('exploreTab-stays').click()
  const tile = (id: string) => page.getByTestId(`stay-${id}`)
  // The tab slides in from the side, and a tile tapped on the way would be missed. It has arrived
  // once it stands 16 pixels from the edge; -1 stands for a tile without a box and never matches.
  await expect.poll(async () => (await tile('roof-room').boundingBox())?.x ?? -1).toBe(16)
  return {...phone, tile}
}

test('a room grows out of its tile, is taken for the nights that are free, and booked', async () => {
  // Blocks the night that begins on the day after tomorrow. The night before it, from day 1 to day
  // 2, stays free and is the one booked below.
  sandbox.diary.exceptions.push({
    id: 'taken',
    seller_did: sandbox.accounts.riad.did,
    resource_id: 'olive-room-room',
    starts_at: inDays(2).toISOString(),
    ends_at: inDays(2, 23).toISOString(),
    reason: null,
  })
  const {page, tile, problems, close} = await openStays({as: 'amina'})
  await tile('olive-room').click()
  await page.getByText('Feed the cat once.').waitFor()
  // The second press would open the search, which lies there behind the room.
  await page.getByRole('button', {name: 'Take it'}).dblclick()
  await page.getByTestId('roomView').waitFor({state: 'detached'})

  // The second night is somebody else's: one can leave on that morning, and not stay on.
  await page.getByTestId('stayNights').click()
  // The name is anchored at both ends, because a date such as "1 May" is also part of "11 May".
  // The optional ending lets a day be found that is marked full, as one may still leave on it.
  const day = (days: number) =>
    page
      .getByTestId('nightsSheet')
      .getByRole('button', {name: new RegExp(`^${nameOf(days)}(, full)?$`)})
  await day(1).click()
  // Day 2 lies on another page of the calendar than day 1 just when it is the first of a month, so
  // only then is the page turned.
  if (inDays(2).getDate() === 1) await page.getByRole('button', {name: 'Next month'}).click()
  await day(2).click()
  await page.getByRole('button', {name: 'Take 1 night'}).click()
  await page.getByTestId('nightsSheet').waitFor({state: 'detached'})

  // Remembers where the log stood, so that only what the booking itself sends is counted.
  const sent = sandbox.requests.length
  await page.getByTestId('stayBookBar').getByRole('button', {name: 'Book'}).dblclick()
  await page.getByText(/The olive room.* is yours/).waitFor()
  const posts = sandbox.requests.slice(sent).filter(({method}) => method === 'POST')
  // A booking takes two calls, a hold and then the booking. The double press must lead to one of
  // each, or the room would be asked for twice.
  expect(posts.filter(({path}) => path.endsWith('/commerce/holds'))).toHaveLength(1)
  expect(posts.filter(({path}) => path.endsWith('/commerce/bookings'))).toHaveLength(1)

  // The next room is for the next sentence.
  await tile('wind-studio').click()
  await page.getByRole('button', {name: 'Take it'}).click()
  await page
    .getByText(/^.?A studio over the gallery/)
    .first()
    .waitFor()
  await page.getByTestId('stayBookBar').waitFor()
  await page.getByTestId('stayResult').waitFor({state: 'detached'})

  // Somebody who looks at other things by then hears of it, too.
  const answer = sandbox.faults.hold('*/commerce/bookings', {method: 'POST'})
  await page.getByTestId('stayBookBar').getByRole('button', {name: 'Book'}).click()
  await answer.arrived
  // The answer comes while the other tab still moves in.
  await page.getByTestId('staysList').evaluate(list => list.scrollTo(0, 0))
  await page.getByTestId('exploreTab-eat').click()
  answer.letGo()
  // The sentence says so, and a toast.
  await expect.poll(() => page.getByText(/A studio over the gallery.* is yours/).count()).toBe(2)
  expect(problems).toEqual([])
  await close()
})

test('a short pull leaves the room open, a long one takes it back to its tile', async () => {
  const {page, tile, close} = await openStays({as: 'lea'})
  const room = page.getByTestId('roomView')
  const hand = await finger(page)
  await tile('roof-room').click()
  await page.getByText('thirty-one steps up', {exact: false}).waitFor()
  // The room has to have grown to the full width of 390 before the finger goes down; a pull during
  // the growth would test something else.
  await expect.poll(async () => (await room.boundingBox())?.width).toBe(390)
  // A pull of 80 pixels is too short to close the room, which must return to the very top. The
  // later one, of 220, is long enough.
  await hand.drag([200, 300], [200, 380])
  await hand.lift()
  await expect.poll(async () => (await room.boundingBox())?.y).toBe(0)

  await hand.drag([200, 300], [200, 520])
  await hand.lift()
  await room.waitFor({state: 'detached'})
  await tile('roof-room').waitFor()
  await close()
})
