import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {actOnRoad, type RoadAct} from '../sandbox/backend/rides/by-hand'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {placeAt} from '../sandbox/world/streets'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {takePhoto} from './shoot'

const CAPTION = 'The wind has a room next to ours'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
  sandbox.otherSide.stop()
  // For the weekend, the kitchen stands around the corner of the bed.
  const {lat, lng} = placeAt('Rue du Vent', 9)
  Object.assign(sandbox.kitchens.named('darnaji')!.settings, {lat, lng})
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const id = (page: Page, name: string) => page.getByTestId(name)
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name})
const act = (what: RoadAct['act']) =>
  actOnRoad(sandbox.road, {did: sandbox.accounts.amina.did, act: what})

/** Takes the studio in Essaouira on the page of beds, up to its booking. */
async function takeBed(page: Page) {
  await id(page, 'todayHomeDoor').tap()
  await id(page, 'homeRoom-explore').tap()
  await id(page, 'exploreTab-stays').tap()
  // The page moves in first.
  await expect.poll(async () => (await id(page, 'stay-roof-room').boundingBox())?.x).toBe(16)
  await id(page, 'stay-wind-studio').tap()
  await id(page, 'roomView').getByRole('button').last().click()
  await id(page, 'roomView').waitFor({state: 'detached'})
  await id(page, 'stayBookBar').getByRole('button').last().click()
}

/** From the booking to its door, up to the drivers who answer. */
async function rideThere(page: Page) {
  await id(page, 'rideToBooking').click()
  await id(page, 'askForRide').click()
  await id(page, 'hubRide-finding').waitFor()
  expect(sandbox.road.requests.map(({drop}) => drop.label)).toEqual(['Rue du Vent 5'])
  act('offer')
  await page.getByRole('radio').click()
}

/** Back, one step after the other, until Today is in front. */
async function backToToday(page: Page) {
  const door = id(page, 'todayEatDoor')
  await expect
    .poll(async () => {
      if (await door.isVisible()) {
        if (!(await id(page, 'inboxIsland').count())) return true
      }
      await page.keyboard.press('Escape')
      await page.waitForTimeout(500)
      return false
    })
    .toBe(true)
}

test('a weekend: a bed, the ride there, a meal, a place to keep, a story, and an answer', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await takeBed(page)
  await id(page, 'stayResult').getByRole('button', {name: 'Your booking'}).click()
  await rideThere(page)
  await button(page, 'Ride with').click()
  await id(page, 'hubRide-riding').waitFor()
  while (sandbox.road.rides[0]!.status !== 'done') act('step')
  await id(page, 'hubRide-arrived').waitFor({timeout: 15_000})
  await backToToday(page)

  await id(page, 'todayEatDoor').click()
  await id(page, 'placeChooserField').fill('Rue du Vent 5')
  await page.locator('[data-testid^="foundPlace"]').first().click()
  await id(page, 'savePlace').click()
  await id(page, 'savePlace-other').click()
  await id(page, 'savePlaceName').fill('The studio')
  await id(page, 'savePlaceKeep').click()
  await id(page, 'savePlaceOpen').waitFor({state: 'detached'})
  await id(page, 'hubEatKitchen-darnaji').click()
  await button(page, /^Grilled sardines/).click()
  await page.getByRole('radio', {name: 'Six'}).click()
  await id(page, 'hubEatAdd').click()
  await id(page, 'hubEatAdd').waitFor({state: 'detached'})
  await id(page, 'hubEatBasket').click()
  await id(page, 'hubEatMore').click()
  await id(page, 'hubEatOrder').click()
  await id(page, 'hubEatStatus').waitFor()
  await backToToday(page)

  await id(page, 'todayHomeDoor').click()
  await id(page, 'homeRoom-explore').click()
  await id(page, 'homeHeaderStories').click()
  await id(page, 'storiesTrayCreate').click()
  await takePhoto(page)
  await id(page, 'shotCaption').fill(CAPTION)
  await button(page, 'Your story').last().click()
  const own = button(page, 'Your stories').first()
  await own.waitFor()

  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('youssef')
  const path = '/api/v1/stories'
  const mine = async () => {
    const {data} = await ask(`${path}/author/${sandbox.accounts.amina.did}`, {token})
    return data.stories.find((one: {text?: string}) => one.text === CAPTION)?.id
  }
  await expect.poll(mine).toBeTruthy()
  const body = {requestKey: 'answer', text: 'Where is this?'}
  await ask(`${path}/${await mine()}/replies`, {token, body})

  await own.click()
  await id(page, 'story').waitFor()
  // It is the last of hers.
  await expect
    .poll(async () => {
      if (await page.getByText(CAPTION).isVisible()) return true
      await page.touchscreen.tap(330, 400)
      await page.waitForTimeout(500)
      return false
    })
    .toBe(true)
  await id(page, 'storySeenBy').click()
  await page.getByRole('tab', {name: 'Answers 1'}).click()
  await page.getByText('Where is this?').waitFor()
  await id(page, 'storyAnswerBack').click()
  await id(page, 'chatInput').fill('In Essaouira. Come!')
  await id(page, 'chatSend').click()
  await id(page, 'messagesList').getByText('In Essaouira. Come!').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a bed and a ride whose answers are lost are there once', async () => {
  const {page, close} = await openPhone(sandbox, {
    ...{as: 'amina', language: 'fr', width: 360, height: 640},
  })
  sandbox.faults.next('*/commerce/bookings', {method: 'POST', lose: true})
  await takeBed(page)
  // The app looks by itself whether the bed was booked.
  const result = id(page, 'stayResult')
  await result.waitFor()
  const {did} = sandbox.accounts.amina
  const mine = [...sandbox.diary.bookings.values()].filter(
    one => one.customer_did === did && one.service_id === 'wind-studio',
  )
  expect(mine).toHaveLength(1)

  await result.getByRole('button').first().click()
  sandbox.faults.next('*/rides/requests', {method: 'POST', lose: true})
  await rideThere(page)
  expect(sandbox.road.requests).toHaveLength(1)
  await close()
})
