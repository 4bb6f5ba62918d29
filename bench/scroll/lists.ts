import type {Page} from 'playwright-core'
import {openPhone, type PhoneOptions, settle} from '../../e2e/phone'
import type {Sandbox} from '../../sandbox/server'
import {callsTo} from '../../sandbox/test-calls'
import type {Size} from '../../sandbox/world/seed'
import {openAsking} from './asking'
import {openPlans} from './plans'
import {openPeople, openSyncing} from './register'
import {climb} from './scroller'

/** What the sandbox of a list holds. */
export const WORLDS = {
  all: {
    posts: 2000,
    products: 1000,
    messages: 1000,
    notifications: 1000,
    // Of one seller each, and on one menu.
    bookings: 500,
    payouts: 500,
    orders: 500,
    dishes: 300,
  },
  'one account': {posts: 1000, author: 'hugo'},
  /** 1,000 of them have a picture. */
  pictures: {posts: 5000},
  /** They give each of the busiest topics 1,000 of this week. */
  topics: {posts: 8000},
} satisfies Record<string, Size>

interface Opened {
  page: Page
  close: () => Promise<unknown>
  /** Before each stretch. */
  before?: (page: Page) => Promise<void>
}

export interface List {
  name: string
  world?: keyof typeof WORLDS
  /** So many points are hurried over between two stretches: up, where the list is shorter than all of them. */
  next: number
  open: (sandbox: Sandbox) => Promise<Opened>
}

const id = (name: string) => `[data-testid="${name}"]`
const ids = (start: string) => `[data-testid^="${start}"]`
const tab = (name: string) => `role=tab[name="${name}"]`
const button = (name: string) => `role=button[name="${name}"]`

interface Way extends PhoneOptions {
  /** By finger: no mouse rests over the list. */
  taps?: readonly string[]
  /** What is there once the list is. */
  shows?: string
}

const by =
  ({taps = [], shows, ...options}: Way) =>
  async (sandbox: Sandbox) => {
    const phone = await openPhone(sandbox, {as: 'amina', ...options})
    for (const tap of taps) await phone.page.locator(tap).tap()
    if (shows) await phone.page.locator(shows).first().waitFor()
    return phone
  }

export const LISTS: readonly List[] = [
  {
    name: 'feed of every kind of post',
    next: 65_000,
    open: by({path: '/home', taps: [tab('Following')]}),
  },
  {
    name: 'profile with 1,000 posts',
    world: 'one account',
    next: 35_000,
    // From its top: its header slides away over the first posts.
    open: by({path: '/profile/hugo.zudi.test', shows: `${id('profileFeed')} ${id('postText')}`}),
  },
  {
    name: 'market of 1,000 things',
    // Its cards stand side by side.
    next: 5000,
    open: by({path: '/market', shows: `${ids('thing-')} >> nth=12`}),
  },
  {
    name: '1,000 pictures in a grid',
    world: 'pictures',
    next: 8000,
    open: by({
      path: '/results',
      taps: [`${tab('Photos')} >> nth=-1`],
      shows: `${id('searchMedia')} >> role=button`,
    }),
  },
  {
    name: '1,000 tiles under a sentence',
    world: 'topics',
    next: 8000,
    open: by({
      path: '/home',
      taps: [id('homeRoom-explore'), id('exploreTab-art')],
      shows: `${id('explore-art')} >> role=button >> nth=3`,
    }),
  },
  {name: 'conversation of 1,000 messages', next: 0, open: openTalk},
  {
    name: '1,000 notifications',
    next: 8000,
    open: by({path: '/notifications', shows: ids('notification-')}),
  },
  {
    name: '500 bookings',
    next: -9000,
    open: by({
      as: 'karim',
      path: '/shop-home',
      taps: [button('Bookings'), tab('Bookings'), tab('All')],
      shows: `${ids('booking-')} >> nth=5`,
    }),
  },
  {
    name: '500 payouts',
    next: -9000,
    open: by({
      path: '/shop-home',
      taps: [button('Money'), id('toPayouts')],
      shows: ids('payout-payout'),
    }),
  },
  {
    name: '500 sales',
    next: -9000,
    open: by({
      path: '/orders',
      taps: [`${id('saleStages')} >> role=tab >> nth=1`],
      shows: `${ids('sale-sale')} >> nth=5`,
    }),
  },
  {name: 'menu of 300 dishes', next: -9000, open: openMenu},
  {name: '300 planned posts', next: -9000, open: openPlans},
  {
    name: '500 orders in the studio',
    next: -9000,
    // All of them, over the desk.
    open: by({
      taps: [tab('You'), button('Studio'), id('toDesk'), id('dutySeeAll')],
      shows: `${id('focusedList')} >> role=button >> nth=5`,
    }),
  },
  {
    name: 'book of 3,000 lines',
    next: 8000,
    open: by({as: 'lea', path: '/library/book/long-evening', shows: id('bookText')}),
  },
  {name: 'an answer comes in', next: 0, open: openAsking},
  {name: 'register of 20,000 people', next: 65_000, open: openPeople},
  {name: 'register during a sync', next: 65_000, open: openSyncing},
]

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

/** The longest conversation of the own chat, from its beginning. */
async function openTalk(sandbox: Sandbox) {
  const {ask, backendToken} = callsTo(sandbox)
  const body = {members: [sandbox.accounts.salma.did]}
  const {data} = await ask('/api/v1/chat/convo', {token: await backendToken('amina'), body})
  const phone = await openPhone(sandbox, {as: 'amina', path: `/messages/${data.id}`})
  await phone.page.getByTestId('messageRow').first().waitFor()
  await climb(phone.page)
  return phone
}
