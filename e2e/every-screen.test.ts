import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, describe, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {type RouteName, routeOf, SECTIONS} from '../src/state/shell/routes/table'
import {V1_ROUTES, V1_TABS} from '../src/state/shell/routes/v1'
import {nameless, shapeFaults} from './by-ear-and-eye'
import {keyFaults} from './by-keyboard'
import {follow} from './hands'
import {letterFaults} from './letters'
import {closeBrowser, openPhone, openSandbox} from './phone'

/** The largest letters that most phones offer, on a small one. */
const LARGE = 1.3
const UPRIGHT = {width: 360, height: 640}
const TURNED = {width: 640, height: 360}

/**
 * French has the longest words, and figures stand close beside each other in trade. Films run from the left
 * in every language. All else is read from the right.
 */
const READ_IN_FRENCH = [
  'seats',
  'films',
  'buying',
  'bookings',
  'sales',
  'catalogue',
  'business',
  'storefront',
]

/** Small by design: the names of an order's steps, what is written under icons, counts on tabs. */
const SMALLEST: {[name in RouteName]?: number} = {
  OrderDetail: 8,
  StorefrontBuilder: 9,
  StudioWorkspace: 10,
}

/** The gallery opens them with a film of the phone's. */
const WITH_FILM: {[name in RouteName]?: string} = {
  VideoEditor: 'Cut a video',
  VideoCover: 'Choose a cover',
}
const FILM = fileURLToPath(new URL('../sandbox/films/sea-noon.mp4', import.meta.url))

let sandbox: Sandbox
/** Addresses of what has got its key only now. */
let links: {[name in RouteName]?: string}
beforeAll(async () => {
  sandbox = await openSandbox()
  // Their list opens every screen.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
  links = await addresses()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

async function addresses(): Promise<typeof links> {
  const {ask} = callsTo(sandbox)
  const {did, handle} = sandbox.accounts.amina
  const of = (what: string) => ask(`/xrpc/app.zudi.${what}?actor=${did}`, {on: 'PUBLIC_APPVIEW'})
  const keyOf = (uri: string) => uri.split('/').at(-1)
  type Posted = {post: {uri: string; repostCount: number}}
  const {feed} = (await of('feed.getAuthorFeed')) as unknown as {feed: Posted[]}
  const {uri} = feed.find(({post}) => post.repostCount)!.post
  const [list] = (await of('graph.getLists')).lists
  const [pack] = (await of('graph.getActorStarterPacks')).starterPacks
  const post = `/profile/${handle}/post/${keyOf(uri)}`
  const packPath = `/starter-pack/${handle}/${keyOf(pack.uri)}`
  const short = await ask('/link', {body: {path: packPath}, on: 'ZUDI_SHORT_LINK_URL'})
  const seats = Object.values(V1_TABS).map(name => [name, [routeOf(name)!.path ?? '/'].flat()[0]])
  return {
    ...Object.fromEntries(seats),
    PostThread: post,
    PostLikedBy: `${post}/liked-by`,
    PostQuotes: `${post}/quotes`,
    PostRepostedBy: `${post}/reposted-by`,
    StarterPack: packPath,
    ProfileList: `/profile/${handle}/lists/${keyOf(list.uri)}`,
    NotificationsActivityList: `/notifications/activity?posts=${encodeURIComponent(uri)}`,
    StarterPackShort: `/starter-pack-short/${keyOf(short.url)}`,
  }
}

const MOST_MS = 15_000

/**
 * Waits until another screen than the list stands in front, and is at rest; tells whether one came. What a
 * link opens lies over the screen before, which is at rest, too: something must change first.
 */
const settled = (page: Page, isByLink = false) =>
  page.evaluate(
    ([isByLink, most]) =>
      new Promise<boolean>(done => {
        const start = performance.now()
        let last = isByLink ? Number.POSITIVE_INFINITY : start
        const observer = new MutationObserver(() => {
          last = performance.now()
        })
        observer.observe(document.body, {childList: true, subtree: true})
        /** Others than those of the bar at its foot. */
        const hasControls = () =>
          [...document.querySelectorAll('a[href], button, input, [role=button]')].some(
            control => !control.closest('[aria-hidden=true], [inert], [data-testid=spineAsk]'),
          )
        const look = setInterval(() => {
          const now = performance.now()
          const list = document.querySelector('[data-testid=routeList]')
          const isAway = !list || list.closest('[aria-hidden=true]')
          const loaders = document.querySelectorAll('[role=progressbar]:not([aria-valuenow])')
          const isLoading = [...loaders].some(one => !one.closest('[aria-hidden=true], [inert]'))
          const hasCome = isAway && now - last > 150 && !isLoading && hasControls()
          if (now - start < most && !hasCome) return
          clearInterval(look)
          observer.disconnect()
          done(!!hasCome)
        }, 30)
      }),
    [isByLink, MOST_MS] as const,
  )

const isAtList = (page: Page) =>
  page.evaluate(() => {
    const list = document.querySelector('[data-testid=routeList]')
    return list !== null && !list.closest('[aria-hidden=true]')
  })

/** Day for the phone, or evening. All is drawn anew at once. */
async function turn(page: Page, colorScheme: 'light' | 'dark') {
  const isDrawn = page.evaluate(
    () =>
      new Promise<void>(done => {
        const observer = new MutationObserver(() => {
          observer.disconnect()
          requestAnimationFrame(() => done())
        })
        observer.observe(document.body, {attributes: true, subtree: true})
      }),
  )
  await page.emulateMedia({colorScheme})
  await isDrawn
}

async function openFromList(page: Page, name: RouteName) {
  const button = WITH_FILM[name]
  if (!button) return page.getByTestId(`open-${name}`).press('Enter')
  await follow(page, '/internal/gallery?part=Cutting')
  const door = page.getByRole('button', {name: button})
  const choosing = page.waitForEvent('filechooser')
  await door.click()
  await (await choosing).setFiles(FILM)
  await door.waitFor({state: 'hidden'})
}

/** Out of a screen by the key alone. */
async function leave(page: Page) {
  await page.keyboard.press('Escape')
  for (let tries = 0; tries < 60; tries++) {
    if (await isAtList(page)) return []
    await page.waitForTimeout(50)
  }
  return ['the Escape key doesn’t lead out']
}

async function readAll(language: 'fr' | 'ar', names: RouteName[]) {
  const path = '/internal/screens'
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    language,
    path,
    reducedMotion: true,
    evening: language === 'fr' ? 'dim' : 'dark',
    ...UPRIGHT,
  })
  const start = page.url()
  const begin = async () => {
    await page.getByTestId('routeList').waitFor()
    await page.evaluate(size => Reflect.get(globalThis, '__preview').textSize.set(size), LARGE)
  }
  await begin()
  const found: string[] = []
  let isEvening = false
  const look = async (name: RouteName, rest = settled(page)) => {
    const faults = (await rest) ? [] : ['it never came to rest']
    faults.push(...(await shapeFaults(page)))
    faults.push(...(await nameless(page)), ...(await keyFaults(page, language === 'ar')))
    // The next screen finds the phone as this one leaves it: by day or in the evening.
    faults.push(...(await letterFaults(page, SMALLEST[name])))
    isEvening = !isEvening
    await turn(page, isEvening ? 'dark' : 'light')
    faults.push(...(await letterFaults(page, SMALLEST[name])))
    faults.push(...problems.splice(0).map(problem => problem.slice(0, 300)))
    found.push(...faults.map(fault => `${name}: ${fault}`))
  }
  for (const name of names.filter(name => !links[name])) {
    if (routeOf(name)?.turns) await page.setViewportSize(TURNED)
    await openFromList(page, name)
    await look(name)
    if (WITH_FILM[name]) {
      await page.keyboard.press('Escape')
      await page.getByRole('button', {name: WITH_FILM[name]}).waitFor()
    }
    const stuck = await leave(page)
    found.push(...stuck.map(fault => `${name}: ${fault}`))
    if (routeOf(name)?.turns) await page.setViewportSize(UPRIGHT)
    if (stuck.length) {
      await page.goto(start)
      await begin()
    }
  }
  for (const name of names.filter(name => links[name])) {
    const rest = settled(page, true)
    await follow(page, links[name])
    await look(name, rest)
  }
  await close()
  return found
}

describe.concurrent('with large letters, by ear and by keyboard, every screen can be used', () => {
  const inFrench = new Set(READ_IN_FRENCH.flatMap(name => Object.keys(Reflect.get(SECTIONS, name))))
  // A web link opens the browser above the app, and a part is chosen from a film that has just come.
  const all = V1_ROUTES.filter(name => name !== 'WebLink' && name !== 'StitchTrim')
  const half = (isFrench: boolean) => all.filter(name => inFrench.has(name) === isFrench)
  test('in French', async () => expect(await readAll('fr', half(true))).toEqual([]), 400_000)
  test('in Arabic', async () => expect(await readAll('ar', half(false))).toEqual([]), 400_000)
})
