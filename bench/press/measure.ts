import type {CDPSession, Page} from 'playwright-core'
import type {Sandbox} from '../../sandbox/server'
import type {Answer} from './watch'

/** A cheap phone is about so many times slower than the machine that measures. */
const SLOWER = 6

/** For so long a finger stays on the glass when it taps. */
const TAP_MS = 60

/** Between two presses. */
export const REST_MS = 500

export interface Press {
  name: string
  /** What has to be done first, and is not measured. */
  before?: (page: Page, sandbox: Sandbox) => Promise<void>
  /** What is pressed: the first such thing that a finger can reach. */
  at?: string
  /** Or the key that is typed, there if a place is named. Escape is the back button. */
  key?: string
  /** What the press leads to: a selector that appears, or one that goes, with "!" before it. */
  to: string
  /** It counts as shown with the first moving picture in it. */
  moves?: boolean
  /** The page moves by itself: nothing but what the press leads to is its answer. */
  isLively?: boolean
  /** The page in a frame, whose address has this in it, is to be drawn anew: that counts as shown, from the tap on. */
  restyles?: string
}

/** The way has led elsewhere. */
export class NothingToPress extends Error {
  override name = 'NothingToPress'
}

export async function measure(page: Page, devtools: CDPSession, press: Press) {
  const {at, key, to, moves, isLively, restyles} = press
  const place = at ? await find(page, at) : undefined
  if (at && !place) throw new NothingToPress(`there is no ${at}`)
  await devtools.send('Emulation.setEmitTouchEventsForMouse', {enabled: !!place})
  if (place && key) {
    await tap(page, devtools, place)
    await page.waitForTimeout(REST_MS)
  }
  const restyled = restyles && (await watchStyle(page, restyles))
  await page.evaluate(([to, how]) => presses.from(to, how), [to, {moves, isLively}] as const)
  await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWER})
  if (key) await type(page, devtools, key)
  else if (place) await tap(page, devtools, place)
  const answer = await page
    .waitForFunction(() => presses.answer(), undefined, {polling: 100, timeout: 10_000})
    .then(handle => handle.jsonValue())
    .catch(async error => {
      // A large page goes on for longer than anybody waits here.
      const soFar = await page.evaluate(() => presses.answer(true))
      if (soFar) return soFar
      throw new Error(`it led to no ${to}`, {cause: error})
    })
    .finally(() => devtools.send('Emulation.setCPUThrottlingRate', {rate: 1}))
  await page.waitForTimeout(REST_MS)
  await devtools.send('Emulation.setEmitTouchEventsForMouse', {enabled: false})
  return (restyled ? {...answer, shown: await restyled()} : answer) as Answer
}

/**
 * Gives what tells how long after the tap the page in a frame was drawn in its new style. Until the finger
 * is lifted, nobody knows that it taps.
 */
async function watchStyle(page: Page, address: string) {
  const frame = page.frames().find(one => one.url().includes(address))
  if (!frame) throw new Error(`There is no frame with ${address}.`)
  const tapped = await page.evaluateHandle(() => {
    const seen = {at: 0}
    document.addEventListener(
      'pointerup',
      ({timeStamp}) => Object.assign(seen, {at: performance.timeOrigin + timeStamp}),
      {once: true, capture: true},
    )
    return seen
  })
  const drawn = await frame.evaluateHandle(() => {
    const seen = {at: 0}
    const {port1, port2} = new MessageChannel()
    port1.onmessage = () => Object.assign(seen, {at: performance.timeOrigin + performance.now()})
    new MutationObserver((_, observer) => {
      observer.disconnect()
      requestAnimationFrame(() => port2.postMessage(null))
    }).observe(document.documentElement, {attributes: true, attributeFilter: ['style']})
    return seen
  })
  return async () => (await drawn.evaluate(({at}) => at)) - (await tapped.evaluate(({at}) => at))
}

/** Where a finger reaches the thing; it is scrolled to where it has to be. */
async function find(page: Page, at: string) {
  const place = await page.evaluate(at => presses.placeOf(at), at)
  if (place) return place
  // A list draws only what is near.
  for (let turn = 0; turn < 10 && !(await page.locator(at).count()); turn++) {
    await page.mouse.move(200, 500)
    await page.mouse.wheel(0, 500)
    await page.waitForTimeout(300)
  }
  if (!(await page.locator(at).count())) return
  await page.locator(at).first().scrollIntoViewIfNeeded({timeout: 5000})
  await page.waitForTimeout(REST_MS)
  return page.evaluate(at => presses.placeOf(at), at)
}

/** A touch that is sent as such first waits until the page has said whose it is, which no finger waits for. */
async function tap(page: Page, devtools: CDPSession, place: {x: number; y: number}) {
  const at = {
    x: Math.round(place.x),
    y: Math.round(place.y),
    button: 'left',
    clickCount: 1,
  } as const
  await devtools.send('Input.emulateTouchFromMouseEvent', {...at, type: 'mousePressed'})
  await page.waitForTimeout(TAP_MS)
  await devtools.send('Input.emulateTouchFromMouseEvent', {...at, type: 'mouseReleased'})
}

/** A phone's keyboard sends its letters alone, and tells of no key that goes down and up. */
async function type(page: Page, devtools: CDPSession, key: string) {
  if (key.length > 1) await page.keyboard.press(key)
  else await devtools.send('Input.dispatchKeyEvent', {type: 'char', text: key})
}

export function medians(rounds: Answer[]): Answer {
  const of = (name: keyof Answer) =>
    Math.round(rounds.map(round => round[name]).sort((a, b) => a - b)[rounds.length >> 1])
  return {
    done: of('done'),
    answered: of('answered'),
    shown: of('shown'),
    complete: of('complete'),
    longest: of('longest'),
  }
}
