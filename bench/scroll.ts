import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {closeBrowser, ENGINE, openPhone, settle, workAs} from '../e2e/phone'
import {type Sandbox, startSandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {showBundle} from './page/bundle'
import {askOn, openAsking} from './scroll/asking'
import {openPlans} from './scroll/plans'
import {createSync, openPeople} from './scroll/register'
import {climb, hurry, type Ride, ride, type Weight, weigh} from './scroll/scroller'
import {playAtTable} from './scroll/table'

const POSTS = 2000
const THINGS = 1000
/** Of one account alone. */
const OWN_POSTS = 1000
/** Of which 1,000 have a picture. */
const LOOKED_AT = 5000
/** They give each of the busiest topics 1,000 of this week. */
const OF_TOPICS = 8000
const MESSAGES = 1000
const NOTIFICATIONS = 1000
/** Of one seller. */
const BOOKINGS = 500
const PAYOUTS = 500
const SALES = 500
/** On one menu. */
const DISHES = 300
const PLANS = 300
/** Through the whole feed, some stretches are measured, and the rest is hurried over. */
const STRETCHES = 8
const MEASURED = 12_000
const HURRIED = 65_000
const HURRIED_IN_PROFILE = 35_000
/** The market is shorter: its cards stand side by side. */
const HURRIED_IN_MARKET = 5000
const HURRIED_IN_GRID = 8000
const HURRIED_IN_TOPIC = 8000
const HURRIED_IN_NEWS = 8000
/** Back up: the list is shorter than all stretches together. */
const HURRIED_IN_BOOKINGS = -9000
const HURRIED_IN_PAYOUTS = -9000
const HURRIED_IN_SALES = -9000
const HURRIED_IN_MENU = -9000
const HURRIED_IN_PLANS = -9000
const HURRIED_IN_BOOK = 8000
/** So many late frames in all are the machine's own, and say nothing of a list. */
const STRAY_FRAMES = 2
const app = process.env.APP_PAGE ?? 'dist/web'

/**
 * Frames and memory of the app's long lists, beside those of plain text rows on the same stack. One list is
 * open at a time. `tsx bench/scroll.ts feed market` measures only those with such words in their names.
 */
export async function run(words: readonly string[] = []) {
  workAs(ENGINE.gathersAside)
  const sizes = {
    ...{posts: POSTS, products: THINGS, messages: MESSAGES},
    ...{notifications: NOTIFICATIONS, bookings: BOOKINGS, payouts: PAYOUTS, orders: SALES},
    dishes: DISHES,
  }
  const sandbox = await startSandbox({port: 0, ...sizes, app})
  const other = await startSandbox({port: 0, posts: OWN_POSTS, author: 'hugo', app})
  const pictures = await startSandbox({port: 0, posts: LOOKED_AT, app})
  const topics = await startSandbox({port: 0, posts: OF_TOPICS, app})
  try {
    const all: List[] = [
      {
        name: 'feed of every kind of post',
        next: HURRIED,
        async open() {
          const phone = await openPhone(sandbox, {as: 'amina', path: '/home'})
          // A finger, and no mouse that rests over the list.
          await phone.page.getByRole('tab', {name: 'Following'}).tap()
          return phone
        },
      },
      {
        name: 'profile with 1,000 posts',
        next: HURRIED_IN_PROFILE,
        async open() {
          // From its top: its header slides away over the first posts.
          const phone = await openPhone(other, {as: 'amina', path: '/profile/hugo.zudi.test'})
          await phone.page.getByTestId('profileFeed').getByTestId('postText').first().waitFor()
          return phone
        },
      },
      {
        name: 'market of 1,000 things',
        next: HURRIED_IN_MARKET,
        async open() {
          const phone = await openPhone(sandbox, {as: 'amina', path: '/market'})
          await phone.page.locator('[data-testid^="thing-"]').nth(12).waitFor()
          return phone
        },
      },
      {
        name: '1,000 pictures in a grid',
        next: HURRIED_IN_GRID,
        async open() {
          const phone = await openPhone(pictures, {as: 'amina', path: '/results'})
          await phone.page.getByRole('tab', {name: 'Photos', exact: true}).last().tap()
          await phone.page.getByTestId('searchMedia').getByRole('button').first().waitFor()
          return phone
        },
      },
      {
        name: '1,000 tiles under a sentence',
        next: HURRIED_IN_TOPIC,
        async open() {
          const phone = await openPhone(topics, {as: 'amina', path: '/home'})
          await phone.page.getByTestId('homeRoom-explore').tap()
          await phone.page.getByTestId('exploreTab-art').tap()
          await phone.page.getByTestId('explore-art').getByRole('button').nth(3).waitFor()
          return phone
        },
      },
      {
        name: 'conversation of 1,000 messages',
        next: 0,
        async open() {
          const path = `/messages/${await talkOf(sandbox)}`
          const phone = await openPhone(sandbox, {as: 'amina', path})
          await phone.page.getByTestId('messageRow').first().waitFor()
          await climb(phone.page)
          return phone
        },
      },
      {
        name: '1,000 notifications',
        next: HURRIED_IN_NEWS,
        async open() {
          const phone = await openPhone(sandbox, {as: 'amina', path: '/notifications'})
          await phone.page.locator('[data-testid^="notification-"]').first().waitFor()
          return phone
        },
      },
      {
        name: '500 bookings',
        next: HURRIED_IN_BOOKINGS,
        async open() {
          const phone = await openPhone(sandbox, {as: 'karim', path: '/shop-home'})
          await phone.page.getByRole('button', {name: 'Bookings', exact: true}).tap()
          await phone.page.getByRole('tab', {name: 'Bookings', exact: true}).tap()
          await phone.page.getByRole('tab', {name: 'All', exact: true}).tap()
          await phone.page.locator('[data-testid^="booking-"]').nth(5).waitFor()
          return phone
        },
      },
      {
        name: '500 payouts',
        next: HURRIED_IN_PAYOUTS,
        async open() {
          const phone = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
          await phone.page.getByRole('button', {name: 'Money', exact: true}).tap()
          await phone.page.getByTestId('toPayouts').tap()
          await phone.page.locator('[data-testid^="payout-payout"]').first().waitFor()
          return phone
        },
      },
      {
        name: '500 sales',
        next: HURRIED_IN_SALES,
        async open() {
          const phone = await openPhone(sandbox, {as: 'amina', path: '/orders'})
          await phone.page.getByTestId('saleStages').getByRole('tab').nth(1).tap()
          await phone.page.locator('[data-testid^="sale-sale"]').nth(5).waitFor()
          return phone
        },
      },
      {name: 'menu of 300 dishes', next: HURRIED_IN_MENU, open: () => openMenu(sandbox)},
      {name: '300 planned posts', next: HURRIED_IN_PLANS, open: () => openPlans(sandbox, PLANS)},
      {name: '500 orders in the studio', next: HURRIED_IN_SALES, open: () => openStudio(sandbox)},
      {
        name: 'book of 3,000 lines',
        next: HURRIED_IN_BOOK,
        async open() {
          const phone = await openPhone(sandbox, {as: 'lea', path: '/library/book/long-evening'})
          await phone.page.getByTestId('bookText').waitFor()
          return phone
        },
      },
      {name: 'an answer comes in', next: 0, before: askOn, open: () => openAsking(sandbox)},
      {name: 'register of 20,000 people', next: HURRIED, open: () => openPeople(sandbox)},
      {
        name: 'register during a sync',
        next: HURRIED,
        async open() {
          this.before = await createSync(sandbox)
          return openPeople(sandbox)
        },
      },
    ]
    const lists = all.filter(({name}) => !words.length || words.some(word => name.includes(word)))

    const plain = await openPhone(sandbox)
    await showBundle(plain.page, new URL('scroll/plain-rows.tsx', import.meta.url))
    const plainTools = await toolsOf(plain.page)
    const plainRides: Row[] = []
    const rides = new Map<string, Row[]>([['plain text rows', plainRides]])
    for (const list of lists) {
      const {page, close} = await list.open()
      await settle(page)
      const tools = await toolsOf(page)
      const rows: Row[] = []
      for (let stretch = 0; stretch < STRETCHES; stretch++) {
        await list.before?.(page)
        rows.push(await measure(page, tools))
        if (list.next) await hurry(page, list.next)
      }
      await close()
      rides.set(list.name, rows)
      // A busy moment of the machine meets them, too.
      plainRides.push(await measure(plain.page, plainTools))
    }
    console.table(Object.fromEntries([...rides].map(([name, rows]) => [name, summary(rows)])))
    const sum = (rows: readonly Row[], of: (row: Row) => number) =>
      rows.reduce((total, row) => total + of(row), 0)
    const late = (rows: readonly Row[]) => sum(rows, row => row.late)
    const plainLate = (late(plainRides) * STRETCHES) / plainRides.length
    const most = 2 * Math.max(plainLate, STRAY_FRAMES)
    const rough = lists.map(({name}) => name).filter(name => late(rides.get(name)!) > most)
    console.log(
      `At most twice the late frames of plain rows: ${rough.length ? `NO: ${rough}` : 'yes'}`,
    )
    if (words.length) return

    const table = await playAtTable(sandbox)
    console.table(table)
    const frames = (sum(plainRides, row => row.frames) * STRETCHES) / plainRides.length
    const share = Math.max(plainLate, STRAY_FRAMES) / frames
    const slow = Object.entries(table).filter(
      ([, one]) => one.late > Math.max(1, share * one.frames),
    )
    const names = slow.map(([name]) => name).join(', ')
    console.log(`No larger share of late frames at a card table: ${names ? `NO: ${names}` : 'yes'}`)
  } finally {
    await closeBrowser()
    await Promise.all([sandbox.close(), other.close(), pictures.close(), topics.close()])
  }
}

/** The longest menu near Rabat. */
async function openMenu(sandbox: Sandbox) {
  const phone = await openPhone(sandbox, {as: 'amina'})
  const {page} = phone
  await page.getByTestId('todayEatDoor').tap()
  await page.getByTestId('hubEatWhere').waitFor()
  await settle(page)
  await page.getByRole('button', {name: /^Home, /}).tap()
  await page.getByTestId('hubEatKitchen-darnaji').tap()
  await page.getByTestId('hubEatDish').nth(3).waitFor()
  return phone
}

/** All orders, over the desk. */
async function openStudio(sandbox: Sandbox) {
  const phone = await openPhone(sandbox, {as: 'amina'})
  const {page} = phone
  await page.getByRole('tab', {name: 'You', exact: true}).tap()
  await page.getByRole('button', {name: 'Studio', exact: true}).tap()
  await page.getByTestId('toDesk').tap()
  await page.getByTestId('dutySeeAll').tap()
  await page.getByTestId('focusedList').getByRole('button').nth(5).waitFor()
  return phone
}

/** The longest conversation of the own chat. */
async function talkOf(sandbox: Sandbox): Promise<string> {
  const {ask, backendToken} = callsTo(sandbox)
  const body = {members: [sandbox.accounts.salma.did]}
  return (await ask('/api/v1/chat/convo', {token: await backendToken('amina'), body})).data.id
}

type Row = Ride & Weight

interface List {
  name: string
  open: () => Promise<{page: Page; close: () => Promise<unknown>}>
  /** Before each stretch. */
  before?: (page: Page) => Promise<void>
  /** So many points are hurried over between two stretches. */
  next: number
}

async function toolsOf(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  return devtools
}

async function measure(page: Page, devtools: Awaited<ReturnType<typeof toolsOf>>): Promise<Row> {
  // The browser gives less of the machine to a page that is not in front.
  await page.bringToFront()
  await page.waitForTimeout(500)
  return {...(await ride(page, MEASURED)), ...(await weigh(devtools))}
}

function summary(rides: Row[]) {
  const sum = (of: (row: Row) => number) => rides.reduce((total, row) => total + of(row), 0)
  const first = rides[0]
  const last = rides[rides.length - 1]
  return {
    'points scrolled': sum(({points}) => points),
    frames: sum(({frames}) => frames),
    'late frames': sum(({late}) => late),
    'longest, ms': Math.max(...rides.map(({longestMs}) => longestMs)),
    'memory, MB': `${first.heapMB} → ${last.heapMB}`,
    'nodes on the page': `${first.nodes} → ${last.nodes}`,
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run(process.argv.slice(2))
