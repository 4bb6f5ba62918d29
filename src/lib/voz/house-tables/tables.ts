/*
 * Works out which tables the house shows in a window of time. A moment becomes a window number,
 * which gives the day, the hour and the place within the hour, and draws made from these pick
 * title, player, cloth, level and board size. Titles are drawn by the hour and dealt out window by
 * window; the rest is drawn anew for each window.
 */
import {shuffled} from '@/lib/games/random'
import {SIG_BOARD_SIZES, SIG_HOUSE_NAMES} from '../engine/protocol'
import {MELHFA} from '../look/look'
import {drawsOf} from './draws'
import {
  HOUSE_LEVELS,
  HOUSE_TABLE_TITLES,
  HOUSE_TABLES_MAX,
  HOUSE_WINDOW_MS,
  HOUSE_WINDOWS_PER_HOUR,
} from './measures'

/** A table of the house that is in the middle of its match. */
export interface SigHouseTable {
  id: string
  window: number
  slot: number
  /** Indices: of a title, of a house player's name, and of their cloth. */
  title: number
  name: number
  skin: number
  level: number
  holes: number
}

const WINDOWS_A_DAY = 24 * HOUSE_WINDOWS_PER_HOUR
const TABLES_TAG = 502_558
/** The last titles of an hour don't come first in the next. */
const AVOIDED = 3

export const windowAt = (time: number) => Math.floor(time / HOUSE_WINDOW_MS)

const upTo = (count: number) => Array.from({length: count}, (_, index) => index)

const hourDraw = (day: number, hour: number) =>
  shuffled(upTo(HOUSE_TABLE_TITLES), drawsOf(day, hour))

/** The titles of an hour, in their order. */
export function hourTitles(day: number, hour: number): number[] {
  const order = hourDraw(day, hour)
  const before = hour === 0 ? hourDraw(day - 1, 23) : hourDraw(day, hour - 1)
  const avoided = before.slice(-AVOIDED)
  if (order.length <= 2 * HOUSE_TABLES_MAX) return order
  for (let place = 0; place < HOUSE_TABLES_MAX; place++) {
    if (!avoided.includes(order[place])) continue
    // Swaps leave the last HOUSE_TABLES_MAX titles in place. As long as AVOIDED is no larger than
    // that, the plain draw of the hour before ends just as its final order does, so hourTitles
    // needn't call itself for it.
    const end = order.length - HOUSE_TABLES_MAX
    const other = order.findIndex(
      (title, at) => at >= HOUSE_TABLES_MAX && at < end && !avoided.includes(title),
    )
    if (other >= 0) [order[place], order[other]] = [order[other], order[place]]
  }
  return order
}

export function houseTablesOf(window: number, count: number): SigHouseTable[] {
  // A fraction rounds down, and a negative count gives no tables.
  const n = Math.min(HOUSE_TABLES_MAX, Math.max(0, Math.floor(count)))
  const day = Math.floor(window / WINDOWS_A_DAY)
  // Never negative, because the day is floored: window -1 is the last window of day -1.
  const ofDay = window - day * WINDOWS_A_DAY
  const hour = Math.floor(ofDay / HOUSE_WINDOWS_PER_HOUR)
  const ofHour = ofDay % HOUSE_WINDOWS_PER_HOUR
  const titles = hourTitles(day, hour)
  // The four shuffles share this source, so their order matters.
  const random = drawsOf(day, ofDay, TABLES_TAG)
  const names = shuffled(upTo(SIG_HOUSE_NAMES), random)
  const skins = shuffled(upTo(MELHFA.length), random)
  const sizes = shuffled(SIG_BOARD_SIZES, random)
  const levels = shuffled(HOUSE_LEVELS, random)
  return upTo(n).map(slot => ({
    id: `${window}-${slot}`,
    window,
    slot,
    title: titles[(ofHour * HOUSE_TABLES_MAX + slot) % HOUSE_TABLE_TITLES],
    name: names[slot % names.length],
    skin: skins[slot % skins.length],
    level: levels[slot % levels.length],
    holes: sizes[slot % sizes.length],
  }))
}
