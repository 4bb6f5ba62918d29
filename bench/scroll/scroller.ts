import type {CDPSession, Page} from 'playwright-core'

/** Points a second: a reader who looks for something, not one who reads. */
const SPEED = 2000
const FRAME_MS = 1000 / 60

export interface Ride {
  points: number
  frames: number
  /** Frames that came after the next one was due. */
  late: number
  longestMs: number
}

export interface Weight {
  heapMB: number
  nodes: number
}

/** Searched for each time: a screen may draw its list anew. Whoever asks disposes of it, or the page keeps it. */
export const longestList = (page: Page) =>
  page.evaluateHandle(() => {
    const lists = [...document.querySelectorAll('div')].filter(
      ({clientHeight, scrollHeight}) => clientHeight > 400 && scrollHeight > 2 * clientHeight,
    )
    return lists.sort((a, b) => b.scrollHeight - a.scrollHeight)[0]
  })

/** Scrolls the page's longest list down, frame by frame, and watches how long each takes. */
export async function ride(page: Page, points: number): Promise<Ride> {
  const list = await longestList(page)
  const times = await list.evaluate(
    (list, [points, speed]) => {
      const times: number[] = []
      return new Promise<number[]>(resolve => {
        const steps = {
          next(now: number) {
            times.push(now)
            const gone = ((now - times[0]) / 1000) * speed
            if (gone >= points) return resolve(times)
            const last = times.at(-2)
            if (last) list.scrollTop += ((now - last) / 1000) * speed
            requestAnimationFrame(steps.next)
          },
        }
        requestAnimationFrame(steps.next)
      })
    },
    [points, SPEED],
  )
  await list.dispose()
  const gaps = times.slice(1).map((time, index) => time - times[index])
  return {
    points,
    frames: gaps.length,
    late: gaps.filter(gap => gap > 1.5 * FRAME_MS).length,
    longestMs: Math.round(Math.max(...gaps)),
  }
}

/** Hurries on through a list, so that its further pages load; up where `points` are below 0. */
export async function hurry(page: Page, points: number) {
  const step = Math.sign(points) * 2500
  for (let gone = 0; gone < Math.abs(points); gone += 2500) {
    const list = await longestList(page)
    await list.evaluate((list, step) => list.scrollBy(0, step), step)
    await list.dispose()
    await page.waitForTimeout(60)
  }
  await page.waitForTimeout(1000)
}

/** Up to the beginning of a conversation: its older pages come on the way. */
export async function climb(page: Page) {
  for (let before = 0, height = 1; height > before; ) {
    before = height
    await hurry(page, -20_000)
    height = await page.evaluate(() =>
      Math.max(...[...document.querySelectorAll('div')].map(({scrollHeight}) => scrollHeight)),
    )
  }
}

/** What the page holds after everything that can go has gone. */
export async function weigh(devtools: CDPSession): Promise<Weight> {
  await devtools.send('HeapProfiler.collectGarbage')
  const {metrics} = await devtools.send('Performance.getMetrics')
  const of = (name: string) => metrics.find(metric => metric.name === name)?.value ?? 0
  return {heapMB: Math.round(of('JSHeapUsedSize') / 1e5) / 10, nodes: of('Nodes')}
}
