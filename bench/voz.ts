/*
 * Loads a bundled page into a slowed browser and compares the late frames of a stick throw with
 * those of plain moving views. The page offers show and throwSticks on its global object, and both
 * are called from here through evaluate. Each round measures the two kinds one after the other,
 * and their frames add up in one row per kind until the verdict at the end.
 */
import {fileURLToPath} from 'node:url'
import {chromium} from 'playwright-core'
import {findChromium} from '../scripts/chromium.mjs'
import {showBundle} from './page/bundle'
import {framesOf} from './swipe/frames'

const THROWS = 8
const SLOWER = 6
/** So many late frames in all are the machine's own. */
const STRAY_FRAMES = 5

/**
 * Describes what the page puts on globalThis. The type checker doesn't compare the two, so a
 * change there has to be made here as well.
 */
interface Match {
  show(isPlain: boolean): void
  throwSticks(isPlain: boolean, seq: number): number
}

/** Frames of a throw on the largest board at its tensest, beside those of as many plain views. */
export async function run() {
  const browser = await chromium.launch({executablePath: findChromium()})
  try {
    const page = await browser.newPage({
      viewport: {width: 844, height: 390},
      deviceScaleFactor: 2,
    })
    await showBundle(page, new URL('voz/throw.tsx', import.meta.url))
    const devtools = await page.context().newCDPSession(page)
    // Comes after the bundle is shown, so that loading it isn't slowed down, too.
    await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWER})
    const rows = {
      throw: {frames: 0, late: 0, longestMs: 0},
      plain: {frames: 0, late: 0, longestMs: 0},
    }
    for (let seq = 1; seq <= THROWS; seq++) {
      for (const name of ['plain', 'throw'] as const) {
        const isPlain = name === 'plain'
        // Puts the right view on the page before its throw. The pause after it keeps the mounting
        // out of the measured frames.
        await page.evaluate(is => (globalThis as unknown as Match).show(is), isPlain)
        await page.waitForTimeout(1500)
        const {frames, late, longestMs} = await framesOf(page, async () => {
          const length = await page.evaluate(
            ([is, seq]) => (globalThis as unknown as Match).throwSticks(is, seq),
            [isPlain, seq] as const,
          )
          // The call above returns once the movement is started, with its length in milliseconds.
          // Waiting it out inside the callback is what gets the movement measured.
          await page.waitForTimeout(length)
        })
        const row = rows[name]
        row.frames += frames
        row.late += late
        // Frames and late ones add up over the rounds, while the longest gap is the worst of them
        // all.
        row.longestMs = Math.max(row.longestMs, longestMs)
      }
    }
    console.table(rows)
    const isSmooth = rows.throw.late <= 2 * Math.max(rows.plain.late, STRAY_FRAMES)
    console.log(`At most twice the late frames of plain views: ${isSmooth ? 'yes' : 'NO'}`)
  } finally {
    await browser.close()
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
