import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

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
const sheetOf = (page: Page) => page.getByTestId('outsideSheet')
const inDays = (days: number) => new Date(Date.now() + days * 24 * 3600_000)
const dayName = (days: number) =>
  inDays(days).toLocaleDateString('en-GB', {weekday: 'long', day: 'numeric', month: 'long'})

interface Road {
  as: string
  path: () => string | Promise<string>
  /** From there to the sheet of the card processor, or of the app store. It is walked several times. */
  begin: (page: Page, turn: number) => Promise<unknown>
  /** What makes a purchase of the payment. An order is there before. */
  makes?: string
  isOfStore?: boolean
  /** It pays as another road does, and is walked to this end alone. */
  only?: keyof typeof ENDS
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
      await button(page, 'Card, code or another address').click()
      await byCard(page)
    },
  },
  'a thing in a live': {
    as: 'youssef',
    only: 'before the backend has heard of the money',
    path: () => '/live/stream-khadija',
    async begin(page) {
      await page.getByTestId('liveBuy').click()
      await button(page, 'Card, code or another address').click()
      await byCard(page)
    },
  },
  'a file for the shelf': {
    as: 'lea',
    only: 'with the payment on its way',
    path: () => '/product/light-presets',
    async begin(page) {
      await button(page, 'Buy').click()
      await button(page, 'Place the order').click()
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
    makes: '*/commerce/bookings',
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
    makes: '*/commerce/bookings',
    path: () => '/home',
    async begin(page, turn) {
      const service = sandbox.diary.service('wind-studio')
      service.payment_mode = 'full'
      sandbox.diary.cardSellers.add(service.seller_did)
      await page.getByTestId('homeRoom-explore').click()
      await page.getByTestId('exploreTab-stays').click()
      await page.getByTestId('stay-wind-studio').click()
      await button(page, 'Take it').click()
      await page.getByTestId('stayNights').click()
      const nights = page.getByTestId('nightsSheet')
      const later = nights.getByRole('button', {name: 'Next month', exact: true})
      await later.waitFor()
      const choose = async (days: number) => {
        const day = nights.getByRole('button', {name: dayName(days), exact: true})
        if (!(await day.count())) await later.click()
        await day.click()
      }
      await choose(1 + turn)
      await choose(2 + turn)
      await button(page, 'Take 1 night').click()
      await page.getByTestId('stayBookBar').getByRole('button', {name: 'Book'}).click()
    },
  },
  'a price': {
    as: 'amina',
    makes: '*/commerce/bookings',
    path: () => '/purchases',
    async begin(page, turn) {
      const service = sandbox.diary.service('murals')
      service.payment_mode = 'full'
      sandbox.diary.cardSellers.add(service.seller_did)
      await page.getByTestId('myPurchasesTabs').getByRole('tab', {name: 'Quotes'}).click()
      await page.getByTestId(`myQuote-quote-${turn}`).click()
      await page
        .getByTestId(`quote-quote-${turn}`)
        .getByRole('button', {name: /^(Accept|Pay) MAD/})
        .click()
    },
  },
  'a card to keep': {
    as: 'karim',
    path: () => '/wallet',
    begin: page => page.getByTestId('walletAddCard').click(),
  },
  coins: {
    as: 'amina',
    isOfStore: true,
    makes: '*/gifts/wallet/receipts',
    path: () => '/wallet',
    async begin(page) {
      await button(page, 'Buy coins').click()
      await page.getByTestId('walletCoinsPack-coins_500').click()
      await page.getByTestId('walletCoinsBuy').click()
    },
  },
  'a subscription': {
    as: 'amina',
    isOfStore: true,
    makes: '*/subscriptions/subscribe',
    path: () => `/profile/${sandbox.accounts.nadia.handle}`,
    async begin(page, turn) {
      await page.getByTestId('supportBtn').click()
      await page.getByTestId(`tier-nadia-${turn + 1}`).click()
      await page.getByRole('alertdialog').getByRole('button', {name: 'Subscribe'}).click()
    },
  },
}

async function pay(page: Page, {isOfStore}: Road) {
  const sheet = sheetOf(page)
  if (!isOfStore) await sheet.getByRole('textbox').fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^(Pay|Save card|1-tap buy|Subscribe)/}).click()
}

interface End {
  /** So many are charged and bought then. */
  count: number
  isFor?: (road: Road) => boolean
  /** Gives what lets the others go on once the app has ended. */
  reach: (page: Page, road: Road) => Promise<() => void>
}

/** Where the app ends. */
const ENDS = {
  'with the sheet open': {
    count: 0,
    async reach(page) {
      await sheetOf(page).getByRole('button').first().waitFor()
      return () => {}
    },
  },
  'with the payment on its way': {
    count: 1,
    async reach(page, road) {
      const sent = sandbox.faults.hold(road.isOfStore ? '*/app-store/purchases' : '*/confirm', {
        method: 'POST',
      })
      await pay(page, road)
      await sent.arrived
      return sent.letGo
    },
  },
  'before the backend has heard of the money': {
    count: 1,
    isFor: ({isOfStore}) => !isOfStore,
    async reach(page, road) {
      sandbox.cards.newsMs = 4000
      await pay(page, road)
      await sheetOf(page).waitFor({state: 'detached'})
      sandbox.cards.newsMs = undefined
      return () => {}
    },
  },
  'while a purchase is made of it': {
    count: 1,
    isFor: ({makes}) => !!makes,
    async reach(page, road) {
      const sent = sandbox.faults.hold(road.makes!, {method: 'POST'})
      await pay(page, road)
      await sent.arrived
      return sent.letGo
    },
  },
} satisfies Record<string, End>

const charged = () =>
  [...sandbox.cards.intents.values()].filter(({status}) => status === 'succeeded').length +
  sandbox.appStore.purchases.size
const boughtBy = (did: string) =>
  sandbox.orders.filter(({buyerDid}) => buyerDid === did).length +
  [...sandbox.diary.bookings.values()].filter(one => one.customer_did === did).length +
  sandbox.cards.cardsOf(did).length +
  sandbox.purse.coinPurchases.of(did).length +
  sandbox.purse.subscriptions.of(did).length

const intentsOf = (page: Page, did: string) =>
  page.evaluate(did => localStorage.getItem(`mirvak_account/${did}/intents`), did)

test.each(Object.keys(ROADS))(
  '%s, wherever the app ends meanwhile: one charge and one purchase, or none',
  async name => {
    const road = ROADS[name]
    const {did} = sandbox.accounts[road.as]
    const gate = sandbox.diary.quotes.get('quote-gate')!
    for (const turn of [0, 1, 2, 3]) {
      const preferred_at = inDays(16 + turn).toISOString()
      sandbox.diary.quotes.set(`quote-${turn}`, {...gate, id: `quote-${turn}`, preferred_at})
    }
    const {page, close} = await openPhone(sandbox, {as: road.as, path: await road.path()})
    // Whoever is back hears that the money has arrived.
    const heard = button(page, 'OK')
    await page.addLocatorHandler(heard, () => heard.click())
    const ends = Object.entries<End>(ENDS).filter(
      ([end, {isFor}]) => (isFor?.(road) ?? true) && (road.only ?? end) === end,
    )
    for (const [turn, [end, {count, reach}]] of ends.entries()) {
      const chargedBefore = charged()
      const boughtBefore = boughtBy(did)
      const change = () => [charged() - chargedBefore, boughtBy(did) - boughtBefore]
      await road.begin(page, turn)
      const goOn = await reach(page, road)
      // The next one begins where the app starts anew.
      const path = turn < ends.length - 1 ? await road.path() : '/settings'
      await reopen(page, path, {waitUntil: 'commit'})
      goOn()
      await expect.poll(change, {timeout: 30_000, message: end}).toEqual([count, count])
      // What is not paid stays in nobody's way, and nothing is bought later on.
      const isFree = () =>
        [...sandbox.diary.holds.values()].every(hold => hold.booking_id) &&
        sandbox.appStore.open().every(({type}) => type === 'subs')
      await expect.poll(isFree, {timeout: 30_000}).toBe(true)
      expect([end, ...change()]).toEqual([end, count, count])
      // What is bought again before the app has heard of the last one is still that one.
      if (count) await expect.poll(() => intentsOf(page, did), {timeout: 30_000}).toBeNull()
    }
    // The page serves other flows, too.
    await page.removeLocatorHandler(heard)
    await close()
  },
  180_000,
)
