import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {actOnRoad, type RoadAct} from '../sandbox/backend/rides/by-hand'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {placeAt} from '../sandbox/world/streets'
import {press, readerOf, walks} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {takePhoto} from './shoot'

const CAPTION = 'The wind has a room next to ours'
const BED = {
  en: 'I need a bed in Essaouira',
  fr: 'Je cherche un lit à Essaouira',
  ar: 'أريد سريرًا في الصويرة',
}
type Language = keyof typeof BED
type Reader = Awaited<ReturnType<typeof readerOf>>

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

const id = (page: Page, name: string | RegExp) => page.getByTestId(name)
const act = (what: RoadAct['act']) =>
  actOnRoad(sandbox.road, {did: sandbox.accounts.amina.did, act: what})

function dayName(days: number, language: Language) {
  const date = new Date()
  date.setDate(date.getDate() + days)
  const parts = {weekday: 'long', day: 'numeric', month: 'long'} as const
  const name = date.toLocaleDateString(language === 'en' ? 'en-GB' : language, parts)
  return language === 'fr' ? name.replace(' 1 ', ' 1er ') : name
}

/** Asks the assistant for a bed, and takes the one that it knows for tonight. */
async function askForBed(page: Page, {button}: Reader, language: Language) {
  await id(page, 'v1Seat-ask').tap()
  await id(page, 'askInput').fill(BED[language])
  await id(page, 'askSend').tap()
  await button('Allow').tap()
  await page.getByRole('button', {name: /^A studio over the gallery/}).waitFor()
  await button('Choose your nights').tap()
  const night = page.getByRole('button', {name: dayName(0, language), exact: true})
  await night.tap()
  const morning = page.getByRole('button', {name: dayName(1, language), exact: true})
  if (!(await morning.count())) await button('Next month').tap()
  await morning.tap()
  await id(page, 'bookButton').tap()
  await button('Your booking').waitFor()
  await button('Your booking').tap()
}

/** From the booking to its door, up to the driver who answers. */
async function rideThere(page: Page, town: string) {
  await id(page, 'rideToBooking').tap()
  await id(page, 'askForRide').waitFor()
  await id(page, 'askForRide').tap()
  await id(page, 'hubRide-finding').waitFor()
  expect(sandbox.road.requests.map(({drop}) => drop.label)).toEqual([expect.stringContaining(town)])
  act('offer')
  await page.getByRole('radio').tap()
}

async function ride(page: Page, town: string) {
  await rideThere(page, town)
  await id(page, 'hubRideTake').tap()
  await id(page, 'hubRide-riding').waitFor()
  while (sandbox.road.rides[0]!.status !== 'done') act('step')
  await id(page, 'hubRide-arrived').waitFor()
  await id(page, 'hubRideClose').tap()
}

/** Six sardines at the door of the bed, which is kept as a place of one's own. */
async function eatThere(page: Page) {
  await id(page, 'todayEatDoor').tap()
  await id(page, 'placeChooserField').fill('Rue du Vent 5')
  await id(page, /^foundPlace/)
    .first()
    .tap()
  await id(page, 'savePlace').tap()
  await id(page, 'savePlace-other').tap()
  await id(page, 'savePlaceName').fill('The studio')
  await id(page, 'savePlaceKeep').tap()
  await id(page, 'savePlaceOpen').waitFor({state: 'detached'})
  await id(page, 'hubEatWhere').tap()
  await page.getByText('The studio').waitFor()
  await page.getByText('The studio').tap()

  await id(page, 'hubEatKitchen-darnaji').tap()
  await page.getByRole('button', {name: /^Grilled sardines/}).tap()
  await page.getByRole('radio', {name: 'Six'}).tap()
  await id(page, 'hubEatAdd').tap()
  await id(page, 'hubEatAdd').waitFor({state: 'detached'})
  await id(page, 'hubEatBasket').tap()
  await id(page, 'hubEatMore').tap()
  await id(page, 'hubEatOrder').tap()
  await id(page, 'hubEatStatus').waitFor()
}

/** Out of what stands in front, and to Today by its seat. */
async function goToToday(page: Page) {
  const seat = id(page, 'v1Seat-today')
  const canTap = () =>
    seat.tap({trial: true, timeout: 300}).then(
      () => true,
      () => false,
    )
  const goBack = async () => {
    if (await canTap()) return true
    await page.keyboard.press('Escape')
    return false
  }
  await expect.poll(goBack).toBe(true)
  await press(seat, async () => (await seat.getAttribute('aria-selected')) === 'true')
}

async function tellStory(page: Page, {button}: Reader) {
  await id(page, 'todayHomeDoor').tap()
  await id(page, 'homeRoom-explore').tap()
  await id(page, 'storiesTrayCreate').tap()
  await takePhoto(page)
  await id(page, 'shotCaption').fill(CAPTION)
  await button('Your story').last().tap()
  await button('Your stories').first().waitFor()
}

/** Somebody writes an answer to the story. */
async function answerStory(text: string) {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('youssef')
  const path = '/api/v1/stories'
  const told = async () => {
    const {data} = await ask(`${path}/author/${sandbox.accounts.amina.did}`, {token})
    return data.stories.find((one: {text?: string}) => one.text === CAPTION)?.id
  }
  await expect.poll(told).toBeTruthy()
  const body = {requestKey: 'answer', text}
  await ask(`${path}/${await told()}/replies`, {token, body})
}

/** Reads what people wrote to the last of the own stories, and writes back. */
async function writeBack(page: Page, {button}: Reader, language: Language) {
  await button('Your stories').first().tap()
  await id(page, 'story').waitFor()
  const goOn = async () => {
    if (await page.getByText(CAPTION).isVisible()) return true
    await page.touchscreen.tap(language === 'ar' ? 60 : 300, 400)
    // The next tap would lead past it.
    return page
      .getByText(CAPTION)
      .waitFor({timeout: 3000})
      .then(
        () => true,
        () => false,
      )
  }
  await expect.poll(goOn).toBe(true)
  await id(page, 'storySeenBy').tap()
  await page.getByRole('tab').last().tap()
  await page.getByText('Where is this?').waitFor()
  await id(page, 'storyAnswerBack').tap()
  await id(page, 'chatInput').fill('In Essaouira. Come!')
  await id(page, 'chatSend').tap()
  await id(page, 'messagesList').getByText('In Essaouira. Come!').waitFor()
}

test.each(walks)(
  'a weekend, in $language: a bed, the ride there, a meal, a place to keep, a story, and an answer',
  async options => {
    const {language} = options
    const {page, problems, close} = await openPhone(sandbox, {as: 'amina', ...options})
    const reader = await readerOf(page, language)
    await askForBed(page, reader, language)
    await ride(page, language === 'ar' ? 'الصويرة' : 'Essaouira')
    await goToToday(page)
    await eatThere(page)
    await goToToday(page)
    await tellStory(page, reader)
    await answerStory('Where is this?')
    await writeBack(page, reader, language)
    expect(problems).toEqual([])
    await close()
  },
)

test('a bed and a ride whose answers are lost are there once', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/home',
    language: 'ar',
    width: 360,
    height: 640,
  })
  const {button} = await readerOf(page, 'ar')
  // Asked over the chats, the bed comes to the words.
  await id(page, 'homeHeaderChats').tap()
  await id(page, 'inboxInput').fill(`${BED.ar} الليلة`)
  await id(page, 'inboxSend').tap()
  await id(page, 'bookStay').waitFor()
  sandbox.faults.next('*/commerce/bookings', {method: 'POST', lose: true})
  await id(page, 'bookStay').tap()
  // The app looks by itself whether the bed was booked.
  const booking = button('Your booking')
  await booking.waitFor()
  const {did} = sandbox.accounts.amina
  const mine = [...sandbox.diary.bookings.values()].filter(
    one => one.customer_did === did && one.service_id === 'wind-studio',
  )
  expect(mine).toHaveLength(1)

  await booking.tap()
  sandbox.faults.next('*/rides/requests', {method: 'POST', lose: true})
  await rideThere(page, 'الصويرة')
  expect(sandbox.road.requests).toHaveLength(1)
  await close()
})
