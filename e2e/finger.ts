import type {Page} from 'playwright-core'

type Point = readonly [x: number, y: number]

/** A finger on the screen, as the browser gets it from a phone. It stays down until it is lifted. */
export async function finger(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y?: number) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: x === undefined || y === undefined ? [] : [{x, y}],
    })
  return {
    async drag([x, y]: Point, [toX, toY]: Point) {
      await send('touchStart', x, y)
      for (let step = 1; step <= 8; step++) {
        await send('touchMove', x + ((toX - x) * step) / 8, y + ((toY - y) * step) / 8)
        await page.waitForTimeout(16)
      }
    },
    /** Without a flick, it rests before it goes. */
    async lift({flick = false} = {}) {
      if (!flick) await page.waitForTimeout(200)
      await send('touchEnd')
    },
  }
}
