import type {Page} from 'playwright-core'

type Point = readonly [x: number, y: number]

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
  return {
    /** It can rest where it comes down, for what wants to be held. */
    async drag([x, y]: Point, [toX, toY]: Point, {steps = 8, restMs = 0} = {}) {
      // What has just opened heeds no finger until it is at rest.
      await page.getByTestId('tapCatch').first().waitFor({state: 'detached'})
      await send('touchStart', x, y)
      await page.waitForTimeout(restMs)
      for (let step = 1; step <= steps; step++) {
        await send('touchMove', x + ((toX - x) * step) / steps, y + ((toY - y) * step) / steps)
        await page.waitForTimeout(16)
      }
    },
    async tap([x, y]: Point) {
      await send('touchStart', x, y)
      await page.waitForTimeout(30)
      await send('touchEnd')
    },
    /** Two quick taps, so many milliseconds apart, however busy the machine is. */
    async tapTwice([x, y]: Point, apart: number) {
      const sent: Promise<unknown>[] = []
      for (const wait of [apart - 30, 0]) {
        sent.push(send('touchStart', x, y))
        await page.waitForTimeout(30)
        sent.push(send('touchEnd'))
        await page.waitForTimeout(wait)
      }
      await Promise.all(sent)
    },
    /** The phone takes the touch for something of its own. */
    cancel: () => send('touchCancel'),
    /** Without a flick, it rests before it goes. */
    async lift({flick = false} = {}) {
      if (!flick) await page.waitForTimeout(200)
      await send('touchEnd')
    },
  }
}
