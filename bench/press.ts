import {fileURLToPath} from 'node:url'
import type {CDPSession, Locator, Page} from 'playwright-core'
import {closeBrowser, openPhone, settle} from '../e2e/phone'
import {startSandbox} from '../sandbox/server'
import {type Answer, watchPresses} from './press/watch'

/** A cheap phone is about so many times slower than the machine that measures. */
const SLOWER = 6
const ROUNDS = Number(process.env.ROUNDS ?? 3)
/** For so long a finger stays on the glass when it taps. */
const TAP_MS = 60
/** A press that shows nothing for longer seems to have gone unnoticed. */
const MOST_MS = 100
const app = process.env.APP_PAGE ?? 'dist/web'

interface Press {
  name: string
  /** What is pressed; without it the back button, or the key that is typed. */
  at?: (page: Page) => Locator
  key?: string
  /** What the press leads to: a selector that appears, or one that goes, with "!" before it. */
  to: string
}

const id = (name: string) => `[data-testid="${name}"]`
const selected = (name: string) => `${id(name)}[aria-selected=true]`
const seen = (selector: string) => (page: Page) => page.locator(selector).locator('visible=true')
const first = (name: string) => (page: Page) => seen(id(name))(page).first()
const label = (name: string) => (page: Page) => seen(`[aria-label="${name}"]`)(page).last()
const back = (to: string): Pick<Press, 'key' | 'to'> => ({key: 'Escape', to})

/** One person's way through the app. What is opened for the second time has loaded by then. */
const WAY: readonly Press[] = [
  {name: 'from Today to Home', at: label('Open Home'), to: id('postText')},
  {name: 'like', at: label('Like'), to: id('postText')},
  {name: 'a thread', at: first('postText'), to: id('threadReplyTo')},
  {name: 'back from it', ...back(id('homeFeed'))},
  {name: 'a thread again', at: first('postText'), to: id('threadReplyTo')},
  {name: 'back from it again', ...back(id('homeFeed'))},
  {name: 'post menu', at: first('postDropdownBtn'), to: id('postMenuIsland')},
  {name: 'post menu away', ...back(`!${id('postMenuIsland')}`)},
  {name: 'share', at: first('postShareBtn'), to: id('shareIsland')},
  {name: 'share away', ...back(`!${id('shareIsland')}`)},
  {name: 'comments', at: first('replyBtn'), to: id('commentsIsland')},
  {name: 'into the comment field', at: first('commentInput'), to: id('commentInput')},
  {name: 'a letter', key: 'a', to: id('commentInput')},
  {name: 'another letter', key: 'b', to: id('commentInput')},
  {name: 'comments away', ...back(`!${id('commentsIsland')}`)},
]

/** How long the app takes to answer a finger on a slow phone, and to finish what was asked. */
export async function run() {
  const sandbox = await startSandbox({port: 0, app})
  const answers = new Map<string, Answer[]>()
  try {
    for (let round = 0; round < ROUNDS; round++) {
      const {page, close} = await openPhone(sandbox, {as: 'amina', theme: 'light'})
      const devtools = await page.context().newCDPSession(page)
      await page.evaluate(watchPresses)
      await settle(page)
      for (const press of WAY) {
        const answer = await measure(page, devtools, press)
        answers.set(press.name, [...(answers.get(press.name) ?? []), answer])
      }
      await close()
    }
  } finally {
    await closeBrowser()
    await sandbox.close()
  }
  const rows = [...answers].map(([name, rounds]) => [name, medians(rounds)] as const)
  console.table(Object.fromEntries(rows))
  const late = rows.filter(([, {answered}]) => answered > MOST_MS).map(([name]) => name)
  console.log(`Every press answers within ${MOST_MS} ms: ${late.length ? `NO: ${late}` : 'yes'}`)
}

async function measure(page: Page, devtools: CDPSession, {name, at, key, to}: Press) {
  const box = await at?.(page).boundingBox()
  await page.evaluate(to => presses.from(to), to)
  await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWER})
  if (box) await tap(page, devtools, box.x + box.width / 2, box.y + box.height / 2)
  else if (key) await page.keyboard.press(key)
  else throw new Error(`There is nothing to press for “${name}”.`)
  const answer = await page
    .waitForFunction(() => presses.answer(), undefined, {polling: 100, timeout: 20_000})
    .then(handle => handle.jsonValue())
    .catch(error => {
      throw new Error(`“${name}” led to nothing.`, {cause: error})
    })
  await devtools.send('Emulation.setCPUThrottlingRate', {rate: 1})
  await settle(page)
  return answer as Answer
}

async function tap(page: Page, devtools: CDPSession, x: number, y: number) {
  await devtools.send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: [{x, y}]})
  await page.waitForTimeout(TAP_MS)
  await devtools.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []})
}

function medians(rounds: Answer[]): Answer {
  const of = (name: keyof Answer) =>
    Math.round(rounds.map(round => round[name]).sort((a, b) => a - b)[rounds.length >> 1])
  return {
    answered: of('answered'),
    shown: of('shown'),
    complete: of('complete'),
    longest: of('longest'),
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
