import {execFileSync} from 'node:child_process'
import {setTimeout} from 'node:timers/promises'
import {ENGINE, workAs} from '../e2e/browser'
import {closeBrowser, openPhone} from '../e2e/phone'
import {startSandbox} from '../sandbox/server'

const ROUNDS = 15
const SETTLED_MS = 1000
/** The first drawn screen may take so many times as long as a line of text on the same stack. */
const MOST = 1.25

/** The mean without the quickest and the slowest: frames come every 16 ms, so a median would jump. */
function usual(values: number[]) {
  const middle = values.sort((a, b) => a - b).slice(3, -3)
  return middle.reduce((sum, value) => sum + value, 0) / middle.length
}

/**
 * Waits in the page itself for the screen's first frame, and how much script was needed for it. What it takes
 * to leave the app of the last time is no part of a start.
 */
const watch = (testID: string) => `new MutationObserver(() => {
  if (!document.querySelector('[data-testid="${testID}"]')) return
  requestAnimationFrame(() => {
    globalThis.firstFrame ??= {
      ms: performance.now() - performance.getEntriesByType('navigation')[0].unloadEventEnd,
      bytes: performance.getEntriesByType('resource')
        .filter(({name}) => name.endsWith('.js'))
        .reduce((sum, {decodedBodySize}) => sum + decodedBodySize, 0),
    }
  })
}).observe(document, {childList: true, subtree: true})`

interface Frame {
  ms: number
  bytes: number
}

/** An app at its first screen, ready to start over. */
async function open(app: string, testID: string, as?: string) {
  const sandbox = await startSandbox({port: 0, app})
  const {page, close} = await openPhone(sandbox, {
    as,
    theme: 'light',
    path: `${sandbox.address}/app`,
  })
  await page.waitForSelector(`[data-testid="${testID}"]`)
  await page.addInitScript(watch(testID))
  const frames: Frame[] = []
  return {
    async start() {
      await page.reload({waitUntil: 'commit'})
      // The page is left alone meanwhile: each question to it would take part of its start.
      await setTimeout(SETTLED_MS)
      frames.push(await page.evaluate<Frame>('globalThis.firstFrame'))
    },
    async end() {
      await close()
      await sandbox.close()
      return {ms: usual(frames.map(({ms}) => ms)), bytes: frames[0]!.bytes}
    },
  }
}

/** Builds the empty app and starts all in turn, so that a busy moment of the machine meets each. */
async function main() {
  execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', '../../dist/empty'], {
    cwd: 'bench/empty',
    env: {...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1'},
  })
  workAs(ENGINE.compilesNothing)
  const empty = await open('dist/empty', 'page')
  const guest = await open('dist/web', 'loggedOut')
  const signedIn = await open('dist/web', 'todayScreen', 'amina')
  for (let round = 0; round < ROUNDS; round++)
    for (const app of [empty, guest, signedIn]) await app.start()
  const base = await empty.end()
  const starts = {
    'an empty app': base,
    'a guest': await guest.end(),
    'signed in': await signedIn.end(),
  }
  await closeBrowser()

  for (const [who, {ms, bytes}] of Object.entries(starts)) {
    const times = ms / base.ms
    const figures = [`${ms.toFixed(0)} ms`, `${(bytes / 1024).toFixed(0)} KB`, times.toFixed(2)]
    const verdict = times > MOST ? `more than ${MOST} times` : ''
    if (verdict) process.exitCode = 1
    console.log(who.padEnd(14), ...figures.map(figure => figure.padStart(9)), verdict)
  }
}

void main()
