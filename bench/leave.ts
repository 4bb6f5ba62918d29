import type {Page} from 'playwright-core'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import {keptMB} from './page/kept'
import {weigh} from './scroll/scroller'

const SCREENS = 200
/** Each is opened so many times before anything is weighed: its code and its answers stay. */
const WARM = 2
const STAY_MS = 350
const MOST = 1.1

const LINKS = [
  'messages',
  'market',
  'purchases',
  'wallet',
  'search',
  'feeds',
  'lists',
  'saved',
  'library',
  'library/browse',
  'games',
  'games/drellin',
  'games/mariass',
  'playlists',
  'watch',
  'settings',
  'settings/account',
  'settings/language',
  'moderation',
  'notifications',
  'profile/youssef.mirvak.test',
  'service/surf-lesson/book',
  'library/book/red-sea',
  'quotes',
  'basket',
  'subscriptions',
]

interface Open {
  timers: number
  sockets: number
  players: number
}

/** Runs in the page before the app: counts what goes on by itself. */
const watch = `{
  const timers = new Set()
  const {setInterval, clearInterval, WebSocket} = globalThis
  globalThis.setInterval = (...all) => {
    const timer = setInterval(...all)
    timers.add(timer)
    return timer
  }
  globalThis.clearInterval = timer => {
    timers.delete(timer)
    clearInterval(timer)
  }
  const sockets = []
  globalThis.WebSocket = class extends WebSocket {
    constructor(...all) {
      super(...all)
      sockets.push(this)
    }
  }
  globalThis.countOpen = () => ({
    timers: timers.size,
    sockets: sockets.filter(({readyState}) => readyState < 2).length,
    players: [...document.querySelectorAll('video, audio')].filter(({paused}) => !paused).length,
  })
}`

/** Opens one screen after the other by its link, and leaves each the way it came. */
async function visit(page: Page, count: number) {
  for (let at = 0; at < count; at++) {
    const link = `mirvak://${LINKS[at % LINKS.length]}`
    await page.evaluate(`__preview.links.set(${JSON.stringify(link)})`)
    await page.waitForTimeout(STAY_MS)
    await page.keyboard.press('Escape')
    await page.waitForTimeout(STAY_MS / 2)
  }
  // Home again, from wherever the last one led.
  for (let at = 0; at < 6; at++) await page.keyboard.press('Escape')
  await page.getByTestId('v1Seat-today').click()
  await page.getByTestId('todayScreen').waitFor()
  await settle(page)
}

/** Whether two hundred screens that were opened and left have left anything behind. */
async function main() {
  const sandbox = await openSandbox()
  const {page} = await openPhone(sandbox, {as: 'amina', theme: 'light'})
  await page.addInitScript(watch)
  await page.reload()
  await page.getByTestId('todayScreen').waitFor()
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  const measure = async () => ({
    keptMB: await keptMB(devtools),
    nodes: (await weigh(devtools)).nodes,
    ...(await page.evaluate<Open>('countOpen()')),
  })
  await visit(page, WARM * LINKS.length)
  const before = await measure()
  await visit(page, SCREENS)
  const after = await measure()
  await closeBrowser()
  await sandbox.close()
  console.table({before, after})
  const grown = Object.entries(after).filter(
    ([name, value]) => value > Math.max(1, MOST * before[name as keyof typeof before]),
  )
  const verdict = grown.length ? `NO: ${grown.map(([name]) => name).join(', ')}` : 'yes'
  console.log(`After ${SCREENS} screens everything is as it was: ${verdict}`)
  if (grown.length) process.exitCode = 1
}

void main()
