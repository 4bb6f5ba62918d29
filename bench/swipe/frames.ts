/*
 * Collects the time of each animation frame in the page while a callback runs, then counts the
 * gaps between them.
 */
import type {Page} from 'playwright-core'

/**
 * One and a half frames at 60 a second, so small jitter around 16.7 ms isn't late.
 */
const LATE_MS = 25

export interface Frames {
  frames: number
  late: number
  longestMs: number
}

/** How the page was drawn while something was done with it. */
export async function framesOf(page: Page, run: () => Promise<void>): Promise<Frames> {
  // The recorder keeps running after the reading. Another call in the same page puts a new array
  // in the global's place, so its figures cover its own run only.
  await page.evaluate(() => {
    const times: number[] = []
    Object.assign(globalThis, {times})
    const steps = {
      next(now: number) {
        times.push(now)
        requestAnimationFrame(steps.next)
      },
    }
    requestAnimationFrame(steps.next)
  })
  await run()
  const times = await page.evaluate(() => (globalThis as unknown as {times: number[]}).times)
  // Times of 0, 17 and 50 give gaps of 17 and 33: two frames, one of them late.
  const gaps = times.slice(1).map((time, index) => time - times[index])
  return {
    frames: gaps.length,
    late: gaps.filter(gap => gap > LATE_MS).length,
    longestMs: Math.round(Math.max(...gaps)),
  }
}
