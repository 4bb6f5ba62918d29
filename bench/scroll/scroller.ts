import type {CDPSession, Page} from 'playwright-core'

/** Points a second: a reader who looks for something, not one who reads. */
const SPEED = 3000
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

/** Scrolls steadily and watches every frame meanwhile. */
export async function ride(page: Page, devtools: CDPSession, points: number): Promise<Ride> {
  await page.evaluate(() => {
    const watch = {
      times: [] as number[],
      next(now: number) {
        watch.times.push(now)
        if (!watch.isOver) requestAnimationFrame(watch.next)
      },
      isOver: false,
    }
    Object.assign(globalThis, {watch})
    requestAnimationFrame(watch.next)
  })
  await devtools.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 500,
    yDistance: -points,
    speed: SPEED,
    gestureSourceType: 'mouse',
    preventFling: true,
  })
  const times = await page.evaluate(() => {
    const {watch} = globalThis as unknown as {watch: {times: number[]; isOver: boolean}}
    watch.isOver = true
    return watch.times
  })
  const gaps = times.slice(1).map((time, index) => time - times[index])
  return {
    points,
    frames: gaps.length,
    late: gaps.filter(gap => gap > 1.5 * FRAME_MS).length,
    longestMs: Math.round(Math.max(...gaps)),
  }
}

/** What the page holds after everything that can go has gone. */
export async function weigh(devtools: CDPSession): Promise<Weight> {
  await devtools.send('HeapProfiler.collectGarbage')
  const {metrics} = await devtools.send('Performance.getMetrics')
  const of = (name: string) => metrics.find(metric => metric.name === name)?.value ?? 0
  return {heapMB: Math.round(of('JSHeapUsedSize') / 1e5) / 10, nodes: of('Nodes')}
}
