/*
 * Leads a driver, a courier and a newcomer through the screens for driving and delivering. The
 * riders and kitchens of the sandbox act only when a test calls `others`, which keeps asking,
 * offering and choosing in a fixed order. The tests share one sandbox, and the first reads the
 * first request and the first ride on its road, so it counts on nobody having driven before it.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  sandbox.faults.emptyIsNull = true
  // Left running, it could choose an offer before a test has looked at it.
  sandbox.otherSide.stop()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * The text runs as a script in the page. The place is set even when the permission is denied, so
 * granting it later is enough to be located.
 */
const allow = (page: Page, location: 'granted' | 'denied') =>
  page.evaluate(
    `__preview.permissions.location = '${location}'; __preview.place = {latitude: 34.02, longitude: -6.83}`,
  )

async function openDrive(options: PhoneOptions, location: 'granted' | 'denied' = 'granted') {
  const phone = await openPhone(sandbox, {path: '/me', ...options})
  await phone.page.getByText('Drive and deliver').click()
  // Set before the caller presses the switch to go online, where the permission matters.
  await allow(phone.page, location)
  return phone
}

/** Whoever has the app open waits by hand, so the others ask and choose. */
const others = () => sandbox.otherSide.step()
/**
 * Fills in the first request on the page. The double click must still make one offer.
 */
const offer = async (page: Page, price: string, minutes: string) => {
  await page
    .getByRole('textbox', {name: /^Price/})
    .first()
    .fill(price)
  await page.getByRole('textbox', {name: 'There in (min)'}).first().fill(minutes)
  await page.getByRole('button', {name: 'Offer', exact: true}).first().dblclick()
}

/** Two quick taps are one step. The next button counts a moment later. */
async function step(page: Page, name: string) {
  await page.getByRole('button', {name}).dblclick()
  // The old button has to go before the next step, which shows that the press was taken.
  await page.getByRole('button', {name}).waitFor({state: 'detached'})
  await page.waitForTimeout(700)
}

test('a driver goes online, names a price, is chosen and drives, one step a press', async () => {
  const {page, problems, close} = await openDrive({as: 'rachid', width: 360, height: 640})
  await page.getByRole('switch', {name: /^You are offline/}).click()
  await page.getByText('Nobody is asking right now').waitFor()
  others()
  await page.getByText('Gare de Rabat Ville').waitFor()
  await offer(page, '28', '6')
  await page.getByText('The rider has your offer').waitFor()
  const [request] = sandbox.road.requests
  // The list must match in length, too, so a second bid from the double click would fail here.
  expect(request!.bids).toMatchObject([{price: 28, etaMin: 6}])

  // Whoever is chosen sees it, also over details that they are changing.
  await page.getByRole('button', {name: 'Your details'}).click()
  await page.getByRole('heading', {name: 'What do you drive?'}).waitFor()
  others()
  await step(page, 'I am on my way')
  // Somebody waits, also when the app has ended on the way to them.
  await reopen(page, '/')
  await page.getByTestId('todayErrandLine').getByText('Fetch your rider').click()
  for (const name of ['I have arrived', 'Start the trip']) await step(page, name)
  await page.getByRole('heading', {name: 'You are driving'}).waitFor()
  // The heading is the phone's view; this asks the sandbox whether the trip has begun there as
  // well.
  expect(sandbox.road.rides[0]!.status).toBe('on_trip')
  await page.getByRole('button', {name: 'End the trip'}).click()
  await page.getByText('The trip is over. You get MAD 28 in cash.').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a courier who may not be located is led to the settings, and then brings a meal', async () => {
  const {page, problems, close} = await openDrive({as: 'anas'}, 'denied')
  await page.getByRole('link', {name: 'Deliver food'}).click()
  await page.getByRole('switch', {name: /^You are offline/}).click()
  await page.getByRole('button', {name: 'Open the settings'}).click()
  await allow(page, 'granted')
  // Leaves the app and comes back, as after a visit to the settings. The switch must then turn to
  // online without another press.
  await page.evaluate(`__preview.appState.set('background'); __preview.appState.set('active')`)
  await page.getByRole('switch', {name: /^You are online/}).waitFor()

  others()
  await offer(page, '15', '8')
  // `\s` also matches a no-break space, which may stand between the currency and the amount.
  await page.getByText(/^You offered MAD\s15, there in 8 min$/).waitFor()
  others()
  await page.getByRole('button', {name: 'Hand back'}).click()
  // Handing back asks first, and keeping it must leave the delivery at the same step.
  await page.getByRole('button', {name: 'Keep it'}).click()
  await step(page, 'I have the meal')
  await page.getByRole('button', {name: 'Delivered'}).click()
  await page.getByText(/^Delivered\. MAD\s15 is yours, .* goes to the kitchen\.$/).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('who signs up answers one question at a time, on a small phone, too', async () => {
  const {page, problems, close} = await openDrive({as: 'amina', width: 360, height: 640})
  // Enter sends the answer and brings the next question. The choice of vehicle has no text field,
  // so it goes on with a button.
  const say = async (name: string, answer: string) => {
    await page.getByRole('textbox', {name}).fill(answer)
    await page.keyboard.press('Enter')
  }
  await say('Name', 'Amina Benali')
  await say('Phone', '+212 612 345678')
  await say('City', 'Rabat')
  await page.getByRole('radio', {name: 'Car'}).click()
  await page.getByRole('button', {name: 'Next'}).click()
  await say('Number plate', '12345-A-6')
  await page.getByRole('textbox', {name: 'Licence'}).waitFor()
  // Typed without a click or `fill`: the keys arrive only if the field has taken the focus by
  // itself.
  await page.keyboard.type('AB1234')
  // What is typed low on the page leaves its head where it was.
  const head = await page.getByRole('heading', {name: 'Drive', exact: true}).boundingBox()
  // A heading pushed out at the top would have a negative `y`, and a missing one fails, too.
  expect(head?.y).toBeGreaterThan(0)
  await page.getByRole('button', {name: 'Send'}).dblclick()
  await page.getByRole('heading', {name: 'We are looking at your details'}).waitFor()
  expect(problems).toEqual([])
  await close()
})
