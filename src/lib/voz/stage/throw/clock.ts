import {SMS} from '@/lib/voz/look/look'
import type {ThrowClock} from './types'

/** The moments of a throw, in milliseconds: gathered, lifted, struck, flown one by one, counted. */

/** The hand takes the sticks up. */
export const GATHER = 200
const SETTLE = 220
const OFFSETS = [0, 60, -40, 90, -20, 40, -60, 20]

export const strikeAt = GATHER + SMS.lift
export const flyAt = (i: number) => strikeAt + SMS.strike + i * SMS.stagger
export const flightOf = (i: number) => SMS.scatter + OFFSETS[i % 8]
export const landAt = (i: number) => flyAt(i) + flightOf(i)

/** Many sticks are counted faster. */
export const countStep = (bare: number) => (bare > 5 ? Math.round(0.7 * SMS.count) : SMS.count)

export function throwClock({count, plain}: {count: number; plain: number}): ThrowClock {
  const lands = Array.from({length: count}, (_, i) => landAt(i))
  const firstLand = count > 0 ? Math.min(...lands) : strikeAt
  const lastLand = count > 0 ? Math.max(...lands) : strikeAt
  const settled = lastLand + SETTLE
  const step = countStep(plain)
  const countAt = (k: number) => lastLand + 90 + k * step
  return {
    strike: strikeAt,
    firstLand,
    lastLand,
    settled,
    bare: plain,
    countAt,
    call: plain > 0 ? countAt(plain - 1) + 240 : settled + 80,
  }
}
