import {
  type Browser,
  type BrowserContextOptions,
  type CDPSession,
  chromium,
  type Page,
} from 'playwright-core'
import {findChromium} from '../scripts/chromium.mjs'
import {addressOf} from './app'
import {untilTouchCounts} from './finger'

let browser: Promise<Browser> | undefined
let engine = '--no-enable-lazy-source-positions --no-flush-bytecode'
// A flow is over before code that is made quicker has paid for it.
if (process.env.VITEST) engine += ' --no-opt --no-maglev'

/** For what measures: how a phone's engine works, where a browser's differs. To be said before a phone is opened. */
export const ENGINE = {
  /** It gathers what is no longer used beside the app, which is not held up by it. */
  gathersAside: '--initial-old-space-size=1024 --initial-heap-size=1024',
}
export function workAs(flags: string) {
  engine += ` ${flags}`
}

function openBrowser() {
  if (browser) return browser
  browser = chromium.launch({
    executablePath: findChromium(),
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-quic',
      // Each request is noted with its place in the code: looked up late, that reads the whole script anew.
      `--js-flags=${engine}`,
      // A camera and a microphone that need nobody, between pages of one machine.
      '--use-fake-device-for-media-stream=fps=5',
      '--use-fake-ui-for-media-stream',
      '--allow-loopback-in-peer-connection',
    ],
  })
  // After one that has ended, or never began, comes another.
  const forget = () => {
    browser = undefined
    resting.length = 0
  }
  browser.then(started => started.on('disconnected', forget), forget)
  return browser
}

/** A page in a profile of its own, for one phone after the other. */
interface Tab {
  page: Page
  /** What a profile is given for good. */
  profile: string
  /** Something was done to it that the next phone would feel. */
  isSpent: boolean
  /** Sessions that may still hold the page to something. */
  sessions: CDPSession[]
}

/** A page that had the app before opens it in a fifth of the time. */
const resting: Tab[] = []
/** Each holds the memory of a page. */
const MOST_RESTING = 3
const REST_MS = 5000

/** People don't touch, drag or scroll before they have seen what is there. */
async function touchAsPeopleDo(page: Page) {
  // A click that is kept off tries again after scrolling about, and could turn to another page.
  await page.addLocatorHandler(page.getByTestId('tapCatch').first(), () => untilTouchCounts(page))
  const {mouse} = page
  const {down, wheel} = mouse
  mouse.down = async options => {
    await untilTouchCounts(page)
    return down.call(mouse, options)
  }
  mouse.wheel = async (x, y) => {
    await untilTouchCounts(page)
    return wheel.call(mouse, x, y)
  }
}

/** A faked clock, and what was put before the app's own scripts, stay with a page for good. */
function watchOver(tab: Tab) {
  const {page} = tab
  const {clock, addInitScript} = page
  const context = page.context()
  const {newCDPSession} = context
  Object.defineProperty(page, 'clock', {
    get() {
      tab.isSpent = true
      return clock
    },
  })
  page.addInitScript = ((...given: Parameters<typeof addInitScript>) => {
    tab.isSpent = true
    return addInitScript.apply(page, given)
  }) as typeof addInitScript
  context.newCDPSession = async to => {
    const session = await newCDPSession.call(context, to)
    tab.sessions.push(session)
    return session
  }
}

export async function openTab(options: BrowserContextOptions, isNew = false): Promise<Tab> {
  const {viewport, colorScheme, reducedMotion, ...others} = options
  const profile = JSON.stringify(others)
  const at = isNew ? -1 : resting.findLastIndex(tab => tab.profile === profile)
  if (at >= 0) {
    const [tab] = resting.splice(at, 1)
    await tab.page.setViewportSize(viewport!)
    await tab.page.emulateMedia({colorScheme, reducedMotion})
    return tab
  }
  const context = await (await openBrowser()).newContext(options)
  const tab = {page: await context.newPage(), profile, isSpent: false, sessions: []}
  watchOver(tab)
  await touchAsPeopleDo(tab.page)
  return tab
}

/** Takes from a page all that its phone had, or closes it where that can't be done. */
export async function leaveTab(tab: Tab) {
  const context = tab.page.context()
  const isLeft = !tab.isSpent && process.env.VITEST && (await clear(tab).catch(() => false))
  if (!isLeft) return context.close()
  resting.push(tab)
  if (resting.length > MOST_RESTING) await resting.shift()?.page.context().close()
}

async function clear({page, sessions}: Tab) {
  const context = page.context()
  const {origin} = new URL(await addressOf())
  if (new URL(page.url()).origin !== origin) return false
  const others = context.pages().filter(one => one !== page)
  await Promise.all(others.map(one => one.close()))
  await page.unrouteAll({behavior: 'ignoreErrors'})
  await page.goto('about:blank', {timeout: REST_MS})
  await context.setOffline(false)
  await context.clearPermissions()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Storage.clearDataForOrigin', {origin, storageTypes: 'all'})
  await devtools.send('Page.resetNavigationHistory')
  // With the last, what they held the page to ends, too.
  await Promise.all(sessions.splice(0).map(session => session.detach()))
  return true
}

export async function endBrowser() {
  await (await browser)?.close()
  browser = undefined
}
