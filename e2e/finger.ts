import type {Page} from 'playwright-core'

type Point = readonly [x: number, y: number]

const TAP_MS = 30
const STEP_MS = 16

/** What has just opened heeds no finger until it is at rest, nor does what a tap took something away from. */
export const untilTouchCounts = (page: Page) =>
  page.getByTestId('tapCatch').first().waitFor({state: 'detached'})

/** A finger on the screen, as the browser gets it from a phone. It stays down until it is lifted. */
export async function finger(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  const send = (
    type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel',
    x?: number,
    y?: number,
  ) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: x === undefined || y === undefined ? [] : [{x, y}],
    })
  /** Goes up again though the page is still busy: a finger that waited for it would hold. */
  async function tap([x, y]: Point, times = 1, apart = 0) {
    const sent: Promise<unknown>[] = []
    for (let more = times; more; more--) {
      sent.push(send('touchStart', x, y))
      await page.waitForTimeout(TAP_MS)
      sent.push(send('touchEnd'))
      if (more > 1) await page.waitForTimeout(apart - TAP_MS)
    }
    await Promise.all(sent)
  }
  return {
    /**
     * It can rest where it comes down, for what wants to be held; or go on `atOnce`, so that a busy page doesn't take
     * it for held. The first step should be ten points and more then: what follows the finger does so from there.
     */
    async drag(
      [x, y]: Point,
      [toX, toY]: Point,
      {
        steps = 8,
        restMs = 0,
        atOnce = false,
      }: {steps?: number; restMs?: number; atOnce?: boolean} = {},
    ) {
      await untilTouchCounts(page)
      const down = send('touchStart', x, y)
      if (!atOnce) {
        await down
        await page.waitForTimeout(restMs)
      }
      for (let step = 1; step <= steps; step++) {
        await send('touchMove', x + ((toX - x) * step) / steps, y + ((toY - y) * step) / steps)
        await page.waitForTimeout(STEP_MS)
      }
      await down
    },
    tap: (at: Point) => tap(at),
    /** Two quick taps, so many milliseconds apart, however busy the machine is. */
    tapTwice: (at: Point, apart: number) => tap(at, 2, apart),
    /** The phone takes the touch for something of its own. */
    cancel: () => send('touchCancel'),
    /** Without a flick, it rests before it goes. */
    async lift({flick = false} = {}) {
      if (!flick) await page.waitForTimeout(200)
      await send('touchEnd')
    },
  }
}
