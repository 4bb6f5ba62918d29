import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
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

const openYou = async (options: PhoneOptions = {}) => {
  const phone = await openPhone(sandbox, {as: 'amina', ...options})
  await phone.page.getByTestId('v1Seat-you').tap()
  return phone
}

/** What the app writes, without the signs that keep numbers apart from Arabic words. */
const plain = (text: string) => text.replace(/[\u200e\u200f\u2066-\u2069]/g, '')

async function growthOn(page: Page) {
  const chart = page.getByTestId('growthChart')
  await chart.waitFor()
  let place = await chart.boundingBox()
  // The page comes in, and figures above the chart push it down.
  const stands = async () => {
    const before = JSON.stringify(place)
    place = await chart.boundingBox()
    return JSON.stringify(place) === before
  }
  await expect.poll(stands, {interval: 300}).toBe(true)
  const {x, y, width} = place!
  return {
    chart,
    touch: await finger(page),
    /** So far from the left, on the line. */
    at: (share: number) => [x + width * share, y + 150] as const,
    /** The day and the number above the line. */
    told: async () =>
      plain(await chart.innerText())
        .split('\n')
        .slice(0, 2),
  }
}

test('a finger along the growth chart reads each day, and one that goes up scrolls the page', async () => {
  const {page, close} = await openYou({width: 360, height: 640})
  await page.getByText('Your audience', {exact: true}).tap()
  const {chart, touch, at, told} = await growthOn(page)
  const newest = await told()
  await touch.drag(at(0.7), at(0.05))
  const oldest = await told()
  await touch.lift()
  const [, first, last] =
    /from (\S+) on .* to (\S+) on/.exec(plain((await chart.getAttribute('aria-label'))!)) ?? []
  expect([oldest[1], newest[1]]).toEqual([first, last])
  // The pager around it has not moved.
  const tab = page.getByRole('tab', {name: 'Overview'})
  expect(await tab.getAttribute('aria-selected')).toBe('true')

  const before = (await chart.boundingBox())!.y
  const [x, y] = at(0.5)
  await touch.drag([x, y], [x + 6, y - 160])
  await touch.lift()
  await expect.poll(async () => (await chart.boundingBox())!.y).toBeLessThan(before)
  expect(await told()).toEqual(oldest)
  await close()
})

test('in Arabic time runs from right to left', async () => {
  const {page, close} = await openYou({language: 'ar'})
  await page.getByText('جمهورك', {exact: true}).tap()
  const {touch, at, told} = await growthOn(page)
  const newest = await told()
  await touch.drag(at(0.6), at(0.98))
  const oldest = await told()
  await touch.drag(at(0.6), at(0.02))
  await touch.lift()
  expect(Number(oldest[1])).toBeLessThan(Number(newest[1]))
  expect(await told()).toEqual(newest)
  await close()
})

test('another period changes the figures, and the takings are those of the orders', async () => {
  const {page, close} = await openYou()
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  await page.getByText('Studio', {exact: true}).tap()
  await page.getByTestId('studioTakings').tap()
  const figures = page.getByTestId('storeAnalyticsScreen')
  for (const days of [90, 7]) {
    await figures.getByRole('tab', {name: `${days} days`}).tap()
    const {data} = await calls.ask(`/api/v1/commerce/analytics/revenue?days=${days}`, {token})
    const {total, orders} = data.totals
    await figures.getByLabel(`Takings: MAD ${total.toLocaleString('en')}`).waitFor()
    await figures.getByLabel(`Orders: ${orders}`).waitFor()
    await figures.getByLabel(new RegExp(`^Bought: ${orders} `)).waitFor()
  }
  await close()
})
