import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {actOnRoad, type RoadAct} from '../sandbox/backend/rides/by-hand'
import type {Sandbox} from '../sandbox/server'
import {open} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  sandbox.otherSide.stop()
})
beforeEach(() => {
  sandbox.road.requests.length = 0
  sandbox.road.rides.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const act = (what: RoadAct['act'], more: Partial<RoadAct> = {}) =>
  actOnRoad(sandbox.road, {did: sandbox.accounts.amina.did, act: what, ...more})

const openRide = (page: Page) => page.getByTestId('todayRideDoor').click()
const step = (page: Page, name: string) => page.getByTestId(`hubRide-${name}`).waitFor()

async function openPage(options: PhoneOptions = {}) {
  const phone = await openPhone(sandbox, {as: 'amina', ...options})
  await openRide(phone.page)
  return phone
}

/** From the place under the pin to the station of Agdal. */
async function sayPlaces(page: Page) {
  await step(page, 'from')
  await page.getByText('On the map').click()
  await page.getByRole('button', {name: 'This place'}).click()
  await step(page, 'to')
  await page.getByTestId('placeChooserField').fill('gare agdal')
  await page.getByText('Gare de Rabat-Agdal').click()
}

test('a ride from the map to the fare, also when its page is closed on the way', async () => {
  const {page, problems, close} = await openPage()
  await sayPlaces(page)
  await page.getByRole('button', {name: 'Ask for a driver'}).dblclick()
  await step(page, 'finding')
  await expect.poll(() => sandbox.road.requests.length).toBe(1)
  act('offer')
  act('offer')
  const drivers = page.getByRole('radio')
  await expect.poll(() => drivers.count()).toBe(2)

  await drivers.first().click()
  act('withdrawal')
  await page.getByText('Driss Sebti is no longer free.').waitFor()
  await drivers.first().click()
  await page.getByRole('button', {name: 'Ride with'}).dblclick()
  await page.getByRole('heading', {name: 'Your driver is here in 7 minutes'}).waitFor()
  expect(sandbox.road.rides).toHaveLength(1)

  // The chat with the driver opens in front of the ride.
  await open(page.getByRole('button', {name: /^Write to /}), page.getByTestId('convoScreen'))
  await page.getByTestId('inboxIsland').waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  // What is under way stands first, also when it began while the page was open.
  const line = () => page.getByTestId('todayRideLine').boundingBox()
  await expect.poll(async () => (await line())?.y).toBeLessThan(400)
  act('step')
  act('step')
  await page.getByTestId('todayRideLine').click()
  await page.getByRole('heading', {name: 'Your driver is here in 5 minutes'}).waitFor()
  await page.getByText('7719').waitFor()
  while (sandbox.road.rides[0]!.status !== 'done') act('step')
  await step(page, 'arrived')
  await page.getByText(`MAD ${sandbox.road.rides[0]!.bid.price}`).waitFor()
  await page.getByRole('button', {name: 'Done'}).dblclick()
  await page.getByTestId('inboxIsland').waitFor({state: 'detached'})
  // A bag that was left in the car is missed later.
  await openRide(page)
  await page.getByRole('button', {name: /^Write to .*, your last driver$/}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('back from a page that Today opened leads to Today, and the inbox begins with its chats', async () => {
  const {page, problems, close} = await openPage()
  const island = page.getByTestId('inboxIsland')
  const isClosed = () => island.waitFor({state: 'detached'})
  await step(page, 'from')
  await island.getByRole('button', {name: 'Back', exact: true}).click()
  await isClosed()
  await page.getByTestId('todayEatDoor').click()
  await island.getByRole('button', {name: 'Back', exact: true}).waitFor()
  await page.keyboard.press('Escape')
  await isClosed()

  await page.getByTestId('todayHomeDoor').click()
  await page.getByTestId('homeHeaderChats').click()
  await page.getByRole('tab', {name: /^Chats/}).waitFor()
  expect(await page.getByTestId('hubRide-from').count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})

test('who cancels at once is not driven, and who is on a ride is asked first', async () => {
  const {page, problems, close} = await openPage({width: 360, height: 640})
  await sayPlaces(page)
  const held = sandbox.faults.hold('*/rides/requests')
  await page.getByRole('button', {name: 'Ask for a driver'}).click()
  await page.getByRole('button', {name: 'Cancel', exact: true}).click()
  await page.getByTestId('hubRide-finding').waitFor({state: 'detached'})
  await held.arrived
  held.letGo()
  await expect.poll(() => sandbox.road.requests.map(({status}) => status)).toEqual(['withdrawn'])

  await page.getByTestId('inboxIsland').waitFor({state: 'detached'})
  await openRide(page)
  await sayPlaces(page)
  await page.getByRole('button', {name: 'Ask for a driver'}).click()
  await step(page, 'finding')
  await expect.poll(() => sandbox.road.requests.length).toBe(2)
  act('offer')
  await page.getByRole('radio').click()
  await page.getByRole('button', {name: 'Ride with'}).click()
  await page.getByRole('button', {name: 'Cancel the ride'}).click()
  await page.getByRole('button', {name: 'Keep it'}).click()
  expect(sandbox.road.rides[0]!.status).toBe('accepted')
  await page.getByRole('button', {name: 'Cancel the ride'}).click()
  await page.getByTestId('confirmBtn').click()
  await expect.poll(() => sandbox.road.rides[0]!.cancelledBy).toBe('rider')
  expect(problems).toEqual([])
  await close()
})
