/*
 * Opens a phone-sized page in Chromium and counts late frames while the deck is dealt out and
 * taken back, first as plain views and then as real cards. The page offers `show` and `deal` as
 * globals, which `run` calls from outside. Figures add up by kind over all deals, and the verdict
 * sets one kind against the other.
 */
import {fileURLToPath} from 'node:url'
import {chromium} from 'playwright-core'
import {findChromium} from '../scripts/chromium.mjs'
import {MS} from '../src/lib/games/look/table'
import {DECK} from '../src/lib/mariass/deck'
import {showBundle} from './page/bundle'
import {framesOf} from './swipe/frames'

const DEALS = 12
/**
 * The last card sets off after `DECK.length - 1` steps, so this wait outlasts its flight by one
 * step.
 */
const DEAL_MS = DECK.length * MS.dealStep + MS.dealCard
/** So many late frames in all are the machine's own. */
const STRAY_FRAMES = 5

interface Table {
  show(isPlain: boolean): void
  deal(to: number): void
}

/** Frames while all cards are dealt and taken back, beside those of as many plain views. */
export async function run() {
  const browser = await chromium.launch({executablePath: findChromium()})
  try {
    const page = await browser.newPage({
      viewport: {width: 390, height: 844},
      deviceScaleFactor: 3,
    })
    await showBundle(page, new URL('cards/deal.tsx', import.meta.url))
    const rows = {
      cards: {frames: 0, late: 0, longestMs: 0},
      plain: {frames: 0, late: 0, longestMs: 0},
    }
    for (let deal = 0; deal < DEALS; deal++) {
      for (const name of ['plain', 'cards'] as const) {
        await page.evaluate(
          isPlain => (globalThis as unknown as Table).show(isPlain),
          name === 'plain',
        )
        // Mounting the new table costs frames too: they must be over before the count begins.
        await page.waitForTimeout(500)
        const {frames, late, longestMs} = await framesOf(page, async () => {
          for (const to of [1, 0]) {
            await page.evaluate(to => (globalThis as unknown as Table).deal(to), to)
            await page.waitForTimeout(DEAL_MS)
          }
        })
        const row = rows[name]
        row.frames += frames
        row.late += late
        row.longestMs = Math.max(row.longestMs, longestMs)
      }
    }
    console.table(rows)
    // With no late plain frame the cards may have 2 * 5 = 10; with 8 late plain ones, 16.
    const isSmooth = rows.cards.late <= 2 * Math.max(rows.plain.late, STRAY_FRAMES)
    console.log(`At most twice the late frames of plain views: ${isSmooth ? 'yes' : 'NO'}`)
  } finally {
    await browser.close()
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
