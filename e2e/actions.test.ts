/*
 * Types whole sentences into the chats, or picks a place on the map, and follows them to the
 * request they cause. The tests check that double taps, lost or refused answers and a change of
 * account leave the right number of requests behind. They share one sandbox: the hooks empty its
 * road, clear its faults and bring the drivers back online. The log of requests is not emptied, so
 * a count of posts must be the first use of its path in the file or a difference to an earlier
 * count. `say` fills a sentence and waits for its sheet, from which each test goes on.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeAll, beforeEach, expect, test} from 'vitest'
import {actOnRoad} from '../sandbox/backend/rides/by-hand'
import type {Sandbox} from '../sandbox/server'
import {opensNothing} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions, settle} from './phone'

let sandbox: Sandbox
/**
 * Those who were online at the start. They are the very objects of the road, so setting `online`
 * on one of them changes what the sandbox sees.
 */
let online: {online: boolean}[] = []
beforeAll(async () => {
  sandbox = await openSandbox()
  sandbox.otherSide.stop()
  online = [...sandbox.road.providers.values()].filter(one => one.online)
})
// Setting the length empties the arrays in place; whoever holds them goes on with the same ones.
beforeEach(() => {
  sandbox.road.requests.length = 0
  sandbox.road.rides.length = 0
})
// Done here and not at the end of a test, so that one that fails halfway leaves no fault and no
// sleeping driver to the next.
afterEach(() => {
  sandbox.faults.clear()
  for (const driver of online) driver.online = true
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const host = (page: Page) => page.getByTestId('actionHost')
/**
 * Counts from the start of the sandbox, over the tests that ran before.
 */
const posts = (path: RegExp) =>
  sandbox.requests.filter(one => one.method === 'POST' && path.test(one.path)).length

/** Says a sentence in the field of the chats, gap for gap, and sends it. */
async function say(page: Page, kind: string, ...words: string[]) {
  await page.getByTestId('homeHeaderChats').click()
  const field = page.getByTestId('inboxInput')
  await field.click()
  await page.getByTestId(`askStrip-${kind}`).click()
  // Each round takes the first gap that is left. "home" replaces the first "…", so the same search
  // then finds the second one for "gare agdal".
  for (const word of words) {
    await field.evaluate(node => {
      const input = node as HTMLTextAreaElement
      const gap = input.value.indexOf('…')
      input.setSelectionRange(gap, gap + 1)
    })
    // The keys go to whatever is selected. Typed too early, the word would stand beside the gap
    // and leave it open; a sentence that has no gap left fails here as well.
    await expect.poll(() => page.evaluate(() => String(getSelection()))).toBe('…')
    await page.keyboard.type(word, {delay: 20})
  }
  await page.getByTestId('inboxSend').click()
  await host(page).waitFor()
}

const open = (options: PhoneOptions = {}) =>
  openPhone(sandbox, {as: 'amina', path: '/home', ...options})

async function sayRide(page: Page) {
  await say(page, 'ride', 'home', 'gare agdal')
  // The heading has the full name of the station although "gare agdal" was typed, so the words
  // were matched to a place. The `.?` lets one more character stand before the name.
  const sentence = /^Ride from home to .?Gare de Rabat-Agdal/
  await host(page).getByRole('heading', {name: sentence}).waitFor()
}

test('a ride said in the chats: nobody drives, then one request for two quick taps', async () => {
  for (const driver of online) driver.online = false
  const {page, problems, close} = await open()
  await sayRide(page)
  const ask = page.getByTestId('askForRide')
  await ask.click()
  // Half a second passes before the ask is taken back, and still nothing may have been sent.
  await page.waitForTimeout(500)
  await page.getByTestId('askForRideUndo').click()
  await ask.click()
  await page.getByTestId('askForRideTrouble').getByText('No driver is online').waitFor()
  await page.getByText('Petits Taxis').waitFor()
  // Two asks, one of them undone, make one request: the undone one did not reach the service.
  expect(posts(/rides\/requests$/)).toBe(1)

  for (const driver of online) driver.online = true
  // While the answer is held, the second tap of the double click meets a request that is still
  // under way. Without the hold it might be over too soon to show anything.
  const answer = sandbox.faults.hold('*/rides/requests', {method: 'POST'})
  await ask.dblclick()
  await answer.arrived
  // This has to stand between `arrived` and `letGo`, for it is about the sentence while its
  // request is out.
  await opensNothing(host(page).getByText(/^.?home.?$/))
  answer.letGo()
  await page.getByTestId('hubRide-finding').waitFor()
  expect(sandbox.road.requests).toHaveLength(1)
  // A driver finds the house by its address.
  expect(sandbox.road.requests[0]!.pickup.label).toMatch(/^Rue Oukaïmeden 12/)
  // The offer is made by hand, in the name of the rider's account, so it comes at a known moment:
  // after the request was counted.
  actOnRoad(sandbox.road, {did: sandbox.accounts.amina.did, act: 'offer'})
  await page.getByRole('radio').waitFor()
  expect(await host(page).count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})

test('a ride whose answer is lost stands; one that is refused says why, and leaves nothing behind', async () => {
  const {page, close} = await open({width: 360, height: 640})
  await sayRide(page)
  // The page has to show these very words, so the reason comes from the service and not from a
  // text of the app.
  const error = {message: 'The bridge is closed today', code: 'CLOSED'}
  const refusal = {status: 409, body: {success: false, error}}
  sandbox.faults.next('*/rides/requests', {method: 'POST', ...refusal})
  await page.getByTestId('askForRide').click()
  await page.getByText(error.message).waitFor()
  // Whoever drops the sentence has asked for nothing, wherever they go next.
  await page.keyboard.press('Escape')
  await host(page).waitFor({state: 'detached'})
  // Loading the address again drops what the page held in memory. A ride that was merely out of
  // sight, or kept for later, would have its chance to show up now.
  await page.goto(page.url())
  await page.getByTestId('homeHeaderChats').waitFor()
  expect(sandbox.road.requests).toHaveLength(0)

  await sayRide(page)
  // The road takes the request down, but the app gets no answer to it. It must show the search all
  // the same, and the road must not end up with two requests.
  sandbox.faults.next('*/rides/requests', {method: 'POST', lose: true})
  await page.getByTestId('askForRide').click()
  await page.getByTestId('hubRide-finding').waitFor()
  expect(sandbox.road.requests).toHaveLength(1)
  await close()
})

test('a stay is booked once, and a meal goes to a door', async () => {
  const {page, problems, close} = await open()
  await say(page, 'stay', 'Essaouira')
  // Taken before the double click, so that the check below counts what this click adds: 0 before
  // and 1 after, or 3 and 4, are both right.
  const before = posts(/commerce\/bookings$/)
  const answer = sandbox.faults.hold('*/commerce/bookings', {method: 'POST'})
  await page.getByTestId('bookStay').dblclick()
  await answer.arrived
  await opensNothing(
    host(page)
      .getByText(/^.?Essaouira.?$/)
      .first(),
  )
  answer.letGo()
  await host(page)
    .getByText(/is yours/)
    .waitFor()
  expect(posts(/commerce\/bookings$/) - before).toBe(1)
  await host(page).getByRole('button', {name: 'Done'}).click()
  await host(page).waitFor({state: 'detached'})

  await say(page, 'eat', 'salade', 'Rabat')
  await page.getByTestId('eatWhere').click()
  await page.getByTestId('place-saved:place-home').click()
  await page.getByTestId('eatStage').waitFor()
  // No answer is held here; the two clicks follow each other as fast as they can, and one checkout
  // may come of them.
  await page.getByTestId('orderDish').dblclick()
  await host(page).waitFor({state: 'detached'})
  await page.getByTestId('inboxIsland').getByText('Salade marocaine').first().waitFor()
  expect(posts(/commerce\/checkout$/)).toBe(1)
  expect(problems).toEqual([])
  await close()
})

test('another account hears nothing of a ride that was asked for before', async () => {
  const {page, close} = await open({also: ['zineb']})
  await sayRide(page)
  // The answer is kept back until the other account is in front, which is the order in which it
  // could reach the wrong person.
  const answer = sandbox.faults.hold('*/rides/requests', {method: 'POST'})
  await page.getByTestId('askForRide').click()
  await answer.arrived
  await page.keyboard.press('Escape')
  await host(page).waitFor({state: 'detached'})
  await page.getByTestId('v1Seat-you').click()
  await page.getByTestId('youScreen').getByText('@zineb').last().click()
  // The home of the second account has to be there before the answer is let go, or it would still
  // arrive in the first one.
  await page.getByTestId('todayFind').waitFor()
  answer.letGo()
  // Gives the late answer time to show itself. The two counts below do not wait and would be zero
  // anyway if they were read at once.
  await page.waitForTimeout(1000)
  expect(await page.getByText('You have asked for a ride to').count()).toBe(0)
  expect(await page.getByTestId('inboxIsland').count()).toBe(0)
  await close()
})

test('the place of a stay is found by its first letters, and on the map', async () => {
  const {page, problems, close} = await open()
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('exploreTab-stays').click()
  const word = (name: RegExp) => page.getByTestId('explorePage').getByRole('button', {name})
  await word(/^.?where\?/).click()
  await page.getByTestId('placesPickerField').fill('ess')
  await page.getByRole('button', {name: /^Essaouira/}).click()
  // The step of the picker has to be gone before the word is pressed again, now by the name that
  // was chosen.
  await page.getByTestId('tabStep').waitFor({state: 'detached'})
  await word(/^.?Essaouira.?$/).click()
  await page.getByTestId('stayMapButton').click()
  // The map is a document of its own inside the page, so its pins are looked for in the frame.
  const pins = page.frameLocator('iframe')
  const pin = pins.getByRole('button', {name: 'The Blue Shutter'})
  await pin.waitFor()
  // The map still rises.
  await page.waitForTimeout(500)
  await pin.click()
  // Its card rises, too: a button that is looked for meanwhile would turn Home's pages.
  await page.getByTestId('staySpotTake').waitFor()
  await settle(page)
  await page.getByTestId('staySpotTake').click()
  await page.getByTestId('stayMap').waitFor({state: 'detached'})
  await page.getByRole('heading', {name: /^Sleep in .?The Blue Shutter/}).waitFor()
  expect(problems).toEqual([])
  await close()
})
