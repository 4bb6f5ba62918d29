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

/** Frames and memory of the app's long lists, beside those of plain text rows on the same stack. */
export async function run() {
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
    const feed = await openPhone(sandbox, {as: 'amina', path: '/home'})
    // A finger, and no mouse that rests over the list.
    await feed.page.getByRole('tab', {name: 'Following'}).tap()
    await settle(feed.page)
    // From its top: its header slides away over the first posts.
    const profile = await openPhone(other, {as: 'amina', path: '/profile/hugo.zudi.test'})
    await profile.page.getByTestId('profileFeed').getByTestId('postText').first().waitFor()
    await settle(profile.page)
    const market = await openPhone(sandbox, {as: 'amina', path: '/market'})
    await market.page.locator('[data-testid^="thing-"]').nth(12).waitFor()
    await settle(market.page)
    const grid = await openPhone(pictures, {as: 'amina', path: '/results'})
    await grid.page.getByRole('tab', {name: 'Photos', exact: true}).last().tap()
    await grid.page.getByTestId('searchMedia').getByRole('button').first().waitFor()
    await settle(grid.page)
    const topic = await openPhone(topics, {as: 'amina', path: '/home'})
    await topic.page.getByTestId('homeRoom-explore').tap()
    await topic.page.getByTestId('exploreTab-art').tap()
    await topic.page.getByTestId('explore-art').getByRole('button').nth(3).waitFor()
    await settle(topic.page)
    const talk = await openPhone(sandbox, {as: 'amina', path: `/messages/${await talkOf(sandbox)}`})
    await talk.page.getByTestId('messageRow').first().waitFor()
    await climb(talk.page)
    const news = await openPhone(sandbox, {as: 'amina', path: '/notifications'})
    await news.page.locator('[data-testid^="notification-"]').first().waitFor()
    await settle(news.page)
    const diary = await openPhone(sandbox, {as: 'karim', path: '/shop-home'})
    await diary.page.getByRole('button', {name: 'Bookings', exact: true}).tap()
    await diary.page.getByRole('tab', {name: 'Bookings', exact: true}).tap()
    await diary.page.getByRole('tab', {name: 'All', exact: true}).tap()
    await diary.page.locator('[data-testid^="booking-"]').nth(5).waitFor()
    await settle(diary.page)
    const payouts = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
    await payouts.page.getByRole('button', {name: 'Money', exact: true}).tap()
    await payouts.page.getByTestId('toPayouts').tap()
    await payouts.page.locator('[data-testid^="payout-payout"]').first().waitFor()
    await settle(payouts.page)
    const sales = await openPhone(sandbox, {as: 'amina', path: '/orders'})
    await sales.page.getByTestId('saleStages').getByRole('tab').nth(1).tap()
    await sales.page.locator('[data-testid^="sale-sale"]').nth(5).waitFor()
    await settle(sales.page)
    const menu = await openPhone(sandbox, {as: 'amina'})
    await openMenu(menu.page)
    const book = await openPhone(sandbox, {as: 'lea', path: '/library/book/long-evening'})
    await book.page.getByTestId('bookText').waitFor()
    await settle(book.page)
    const studio = await openPhone(sandbox, {as: 'amina'})
    await openStudioOrders(studio.page)
    const plans = await openPlans(sandbox, PLANS)
    const asking = await openAsking(sandbox)
    const register = await openPeople(sandbox)
    const synced = await openPeople(sandbox)
    const syncOn = await createSync(sandbox)
    const plain = await openPhone(sandbox)
    await showBundle(plain.page, new URL('scroll/plain-rows.tsx', import.meta.url))

    const lists: Watched[] = [
      {name: 'plain text rows', ...plain, next: 0},
      {name: 'feed of every kind of post', ...feed, next: HURRIED},
      {name: 'profile with 1,000 posts', ...profile, next: HURRIED_IN_PROFILE},
      {name: 'market of 1,000 things', ...market, next: HURRIED_IN_MARKET},
      {name: '1,000 pictures in a grid', ...grid, next: HURRIED_IN_GRID},
      {name: '1,000 tiles under a sentence', ...topic, next: HURRIED_IN_TOPIC},
      {name: 'conversation of 1,000 messages', ...talk, next: 0},
      {name: '1,000 notifications', ...news, next: HURRIED_IN_NEWS},
      {name: '500 bookings', ...diary, next: HURRIED_IN_BOOKINGS},
      {name: '500 payouts', ...payouts, next: HURRIED_IN_PAYOUTS},
      {name: '500 sales', ...sales, next: HURRIED_IN_SALES},
      {name: 'menu of 300 dishes', ...menu, next: HURRIED_IN_MENU},
      {name: '300 planned posts', ...plans, next: HURRIED_IN_PLANS},
      {name: '500 orders in the studio', ...studio, next: HURRIED_IN_SALES},
      {name: 'book of 3,000 lines', ...book, next: HURRIED_IN_BOOK},
      {name: 'an answer comes in', ...asking, before: askOn, next: 0},
      {name: 'register of 20,000 people', ...register, next: HURRIED},
      {name: 'register during a sync', ...synced, before: syncOn, next: HURRIED},
    ]
    const tools = await Promise.all(lists.map(({page}) => toolsOf(page)))
    const rides = lists.map((): Row[] => [])
    for (let stretch = 0; stretch < STRETCHES; stretch++) {
      for (const [at, {page, before}] of lists.entries()) {
        await before?.(page)
        rides[at].push(await measure(page, tools[at]))
      }
      for (const {page, next} of lists) {
        if (next) await hurry(page, next)
      }
    }
    const table = await playAtTable(sandbox)
    const [plainRides] = rides
    console.table(Object.fromEntries(lists.map(({name}, at) => [name, summary(rides[at])])))
    console.table(table)
    const late = (of: readonly Row[]) => of.reduce((sum, {late}) => sum + late, 0)
    const most = 2 * Math.max(late(plainRides), STRAY_FRAMES)
    const rough = lists.filter((_, at) => late(rides[at]) > most).map(({name}) => name)
    console.log(
      `At most twice the late frames of plain rows: ${rough.length ? `NO: ${rough}` : 'yes'}`,
    )

    const frames = plainRides.reduce((sum, ride) => sum + ride.frames, 0)
    const share = Math.max(late(plainRides), STRAY_FRAMES) / frames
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
async function openMenu(page: Page) {
  await page.getByTestId('todayEatDoor').tap()
  await page.getByTestId('hubEatWhere').waitFor()
  await settle(page)
  await page.getByRole('button', {name: /^Home, /}).tap()
  await page.getByTestId('hubEatKitchen-darnaji').tap()
  await page.getByTestId('hubEatDish').nth(3).waitFor()
  await settle(page)
}

/** All orders, over the desk. */
async function openStudioOrders(page: Page) {
  await page.getByRole('tab', {name: 'You', exact: true}).tap()
  await page.getByRole('button', {name: 'Studio', exact: true}).tap()
  await page.getByTestId('toDesk').tap()
  await page.getByTestId('dutySeeAll').tap()
  await page.getByTestId('focusedList').getByRole('button').nth(5).waitFor()
  await settle(page)
}

/** The longest conversation of the own chat. */
async function talkOf(sandbox: Sandbox): Promise<string> {
  const {ask, backendToken} = callsTo(sandbox)
  const body = {members: [sandbox.accounts.salma.did]}
  return (await ask('/api/v1/chat/convo', {token: await backendToken('amina'), body})).data.id
}

type Row = Ride & Weight

interface Watched {
  name: string
  page: Page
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

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
