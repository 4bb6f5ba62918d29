import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {closeBrowser, openPhone, settle} from '../e2e/phone'
import {type Sandbox, startSandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {showBundle} from './page/bundle'
import {askOn, openAsking} from './scroll/asking'
import {climb, hurry, type Ride, ride, type Weight, weigh} from './scroll/scroller'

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
const HURRIED_IN_BOOK = 8000
/** So many late frames in all are the machine's own, and say nothing of a list. */
const STRAY_FRAMES = 2
const app = process.env.APP_PAGE ?? 'dist/web'

/** Frames and memory of the app's long lists, beside those of plain text rows on the same stack. */
export async function run() {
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
    const asking = await openAsking(sandbox)
    const plain = await openPhone(sandbox)
    await showBundle(plain.page, new URL('scroll/plain-rows.tsx', import.meta.url))

    const feedRides: Row[] = []
    const profileRides: Row[] = []
    const marketRides: Row[] = []
    const gridRides: Row[] = []
    const topicRides: Row[] = []
    const talkRides: Row[] = []
    const newsRides: Row[] = []
    const diaryRides: Row[] = []
    const payoutRides: Row[] = []
    const salesRides: Row[] = []
    const menuRides: Row[] = []
    const bookRides: Row[] = []
    const askingRides: Row[] = []
    const plainRides: Row[] = []
    const [
      feedTools,
      profileTools,
      marketTools,
      gridTools,
      topicTools,
      talkTools,
      newsTools,
      diaryTools,
      payoutTools,
      salesTools,
      menuTools,
      bookTools,
      askingTools,
      plainTools,
    ] = await Promise.all(
      [
        feed,
        profile,
        market,
        grid,
        topic,
        talk,
        news,
        diary,
        payouts,
        sales,
        menu,
        book,
        asking,
        plain,
      ].map(({page}) => toolsOf(page)),
    )
    for (let stretch = 0; stretch < STRETCHES; stretch++) {
      plainRides.push(await measure(plain.page, plainTools))
      feedRides.push(await measure(feed.page, feedTools))
      profileRides.push(await measure(profile.page, profileTools))
      marketRides.push(await measure(market.page, marketTools))
      gridRides.push(await measure(grid.page, gridTools))
      topicRides.push(await measure(topic.page, topicTools))
      talkRides.push(await measure(talk.page, talkTools))
      newsRides.push(await measure(news.page, newsTools))
      diaryRides.push(await measure(diary.page, diaryTools))
      payoutRides.push(await measure(payouts.page, payoutTools))
      salesRides.push(await measure(sales.page, salesTools))
      menuRides.push(await measure(menu.page, menuTools))
      bookRides.push(await measure(book.page, bookTools))
      await askOn(asking.page)
      askingRides.push(await measure(asking.page, askingTools))
      await hurry(feed.page, HURRIED)
      await hurry(profile.page, HURRIED_IN_PROFILE)
      await hurry(market.page, HURRIED_IN_MARKET)
      await hurry(grid.page, HURRIED_IN_GRID)
      await hurry(topic.page, HURRIED_IN_TOPIC)
      await hurry(news.page, HURRIED_IN_NEWS)
      await hurry(diary.page, HURRIED_IN_BOOKINGS)
      await hurry(payouts.page, HURRIED_IN_PAYOUTS)
      await hurry(sales.page, HURRIED_IN_SALES)
      await hurry(menu.page, HURRIED_IN_MENU)
      await hurry(book.page, HURRIED_IN_BOOK)
    }
    console.table({
      'feed of every kind of post': summary(feedRides),
      'profile with 1,000 posts': summary(profileRides),
      'market of 1,000 things': summary(marketRides),
      '1,000 pictures in a grid': summary(gridRides),
      '1,000 tiles under a sentence': summary(topicRides),
      'conversation of 1,000 messages': summary(talkRides),
      '1,000 notifications': summary(newsRides),
      '500 bookings': summary(diaryRides),
      '500 payouts': summary(payoutRides),
      '500 sales': summary(salesRides),
      'menu of 300 dishes': summary(menuRides),
      'book of 3,000 lines': summary(bookRides),
      'an answer comes in': summary(askingRides),
      'plain text rows': summary(plainRides),
    })
    const late = (rides: Row[]) => rides.reduce((sum, {late}) => sum + late, 0)
    const most = 2 * Math.max(late(plainRides), STRAY_FRAMES)
    const measured = {
      feed: feedRides,
      profile: profileRides,
      market: marketRides,
      grid: gridRides,
      topic: topicRides,
      conversation: talkRides,
      notifications: newsRides,
      bookings: diaryRides,
      payouts: payoutRides,
      sales: salesRides,
      menu: menuRides,
      book: bookRides,
      answer: askingRides,
    }
    const rough = Object.entries(measured).filter(([, rides]) => late(rides) > most)
    const names = rough.map(([name]) => name).join(', ')
    console.log(`At most twice the late frames of plain rows: ${names ? `NO: ${names}` : 'yes'}`)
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

/** The longest conversation of the own chat. */
async function talkOf(sandbox: Sandbox): Promise<string> {
  const {ask, backendToken} = callsTo(sandbox)
  const body = {members: [sandbox.accounts.salma.did]}
  return (await ask('/api/v1/chat/convo', {token: await backendToken('amina'), body})).data.id
}

type Row = Ride & Weight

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
