import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {addressOf, closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
  sandbox.otherSide.stop()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: typeof name === 'string'})
const byCard = async (page: Page) => {
  await page.getByRole('radio', {name: 'Card'}).last().click()
  await button(page, 'Place the order').click()
}
const inDays = (days: number) => new Date(Date.now() + days * 24 * 3600_000)
const dayName = (days: number) =>
  inDays(days).toLocaleDateString('en-GB', {weekday: 'long', day: 'numeric', month: 'long'})

interface Road {
  as: string
  path: () => string | Promise<string>
  /** From there to the card processor's sheet. */
  begin: (page: Page) => Promise<unknown>
  isBooking?: boolean
}

const ROADS: Record<string, Road> = {
  'a thing under a post': {
    as: 'youssef',
    async path() {
      const reply = await fetch(`${sandbox.address}/api/v1/commerce/products/tea-bowl`)
      const [, did, , rkey] = (await reply.json()).data.postUri.match(/at:\/\/(.+)\/(.+)\/(.+)/)
      return `/profile/${did}/post/${rkey}`
    },
    async begin(page) {
      await page.getByTestId('productBuyBar').getByRole('button', {name: 'Buy'}).click()
      await byCard(page)
    },
  },
  'a basket': {
    as: 'amina',
    path: () => '/product/thyme-honey',
    async begin(page) {
      // The short sheet takes cash, and leads on to a card.
      await button(page, 'Buy').click()
      await button(page, 'Card or another address').click()
      await byCard(page)
    },
  },
  'a meal': {
    as: 'lea',
    path: () => '',
    async begin(page) {
      await page.getByTestId('todayEatDoor').click()
      await page.getByTestId('placeChooserField').fill('Rue Souika 3')
      await page.locator('[data-testid^="foundPlace"]').first().click()
      await page.getByTestId('hubEatKitchen-darnaji').click()
      await button(page, /^Grilled sardines/).click()
      await page.getByRole('radio', {name: 'Six'}).click()
      await page.getByTestId('hubEatAdd').click()
      await page.getByTestId('hubEatBasket').click()
      await page.getByRole('radio', {name: 'Pickup'}).click()
      await page.getByRole('radio', {name: 'Card'}).click()
      await page.getByTestId('hubEatOrder').click()
    },
  },
  'an hour': {
    as: 'samir',
    isBooking: true,
    path: () => '/service/pastry-class',
    async begin(page) {
      await button(page, 'Book').click()
      await button(page, 'Next month').click()
      const days = page.getByRole('button', {name: /^(Tues|Wednes|Thurs|Fri)day\b/})
      await days.and(page.locator(':enabled')).nth(4).click()
      await button(page, /^\d\d:\d\d/)
        .first()
        .click()
      await page.getByTestId('bookButton').click()
    },
  },
  'a bed': {
    as: 'amina',
    isBooking: true,
    path: () => '/home',
    async begin(page) {
      const service = sandbox.diary.service('wind-studio')
      service.payment_mode = 'full'
      sandbox.diary.cardSellers.add(service.seller_did)
      await page.getByTestId('homeRoom-explore').click()
      await page.getByTestId('exploreTab-stays').click()
      await page.getByTestId('stay-wind-studio').click()
      await button(page, 'Take it').click()
      await page.getByTestId('stayNights').click()
      const day = (days: number) =>
        page.getByTestId('nightsSheet').getByRole('button', {name: dayName(days), exact: true})
      await day(1).click()
      if (inDays(2).getDate() === 1) await button(page, 'Next month').click()
      await day(2).click()
      await button(page, 'Take 1 night').click()
      await page.getByTestId('stayBookBar').getByRole('button', {name: 'Book'}).click()
    },
  },
  'a price': {
    as: 'amina',
    isBooking: true,
    path: () => '/purchases',
    async begin(page) {
      const service = sandbox.diary.service('murals')
      service.payment_mode = 'full'
      sandbox.diary.cardSellers.add(service.seller_did)
      await page.getByTestId('myPurchasesTabs').getByRole('tab', {name: 'Quotes'}).click()
      await page.getByTestId('myQuote-quote-gate').click()
      await page
        .getByTestId('quote-quote-gate')
        .getByRole('button', {name: /^(Accept|Pay) MAD/})
        .click()
    },
  },
}

const sheetOf = (page: Page) => page.getByTestId('outsideSheet')
async function pay(page: Page) {
  await sheetOf(page).getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheetOf(page).getByRole('button', {name: /^Pay/}).click()
}

/** Where the app ends, how many are charged and bought then, and for whom it happens. */
const ENDS: Record<
  string,
  {count: number; isForBookings?: boolean; reach: (page: Page) => Promise<() => void>}
> = {
  'with the sheet open': {
    count: 0,
    async reach(page) {
      await sheetOf(page).getByRole('button', {name: /^Pay/}).waitFor()
      return () => {}
    },
  },
  'with the card on its way': {
    count: 1,
    async reach(page) {
      const sent = sandbox.faults.hold('*/confirm')
      await pay(page)
      await sent.arrived
      return sent.letGo
    },
  },
  'before the backend has heard of the money': {
    count: 1,
    async reach(page) {
      sandbox.cards.newsMs = 4000
      await pay(page)
      await sheetOf(page).waitFor({state: 'detached'})
      return () => {}
    },
  },
  'while the booking is made': {
    count: 1,
    isForBookings: true,
    async reach(page) {
      const sent = sandbox.faults.hold('*/commerce/bookings', {method: 'POST'})
      await pay(page)
      await sent.arrived
      return sent.letGo
    },
  },
}

const CASES = Object.entries(ROADS).flatMap(([road, {isBooking}]) =>
  Object.entries(ENDS).flatMap(([end, {isForBookings}]) =>
    isForBookings && !isBooking ? [] : [[road, end] as const],
  ),
)

test.each(CASES)(
  '%s, when the app ends %s: one charge and one purchase, or none',
  async (...names) => {
    const [{as, path, begin}, {count, reach}] = [ROADS[names[0]], ENDS[names[1]]]
    const {did} = sandbox.accounts[as]
    const {page, close} = await openPhone(sandbox, {as, path: await path()})
    const charged = () =>
      [...sandbox.cards.intents.values()].filter(({status}) => status === 'succeeded').length
    const bought = () =>
      sandbox.orders.filter(({buyerDid}) => buyerDid === did).length +
      [...sandbox.diary.bookings.values()].filter(one => one.customer_did === did).length
    const before = bought()
    await begin(page)
    const goOn = await reach(page)
    await page.goto(addressOf(sandbox, '/settings'), {waitUntil: 'commit'})
    goOn()
    await expect.poll(() => bought() - before, {timeout: 30_000}).toBe(count)
    // What is not paid stays in nobody's way, and nothing is bought later on.
    const isFree = () => [...sandbox.diary.holds.values()].every(hold => hold.booking_id)
    await expect.poll(isFree, {timeout: 30_000}).toBe(true)
    expect([charged(), bought() - before]).toEqual([count, count])
    await close()
  },
  90_000,
)
