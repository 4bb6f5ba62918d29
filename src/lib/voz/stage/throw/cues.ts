import {rng} from '@/lib/games/random'
import type {SigThrow} from '@/lib/voz/engine/types'
import type {Point, Pose, SigStage} from '../types'
import {bundlePoses, halfHeight} from './bundle'
import {throwClock} from './clock'
import {scatterPoses} from './scatter'
import type {StickCue} from './types'

/** A flight starts at least so high, as a fraction of the lift. */
const STRIKE_MIN = 0.12
/** The shadow's size for the stick's. */
export const SHADOW_LEN = 0.94
export const SHADOW_THICK = 0.9

export interface Flight {
  held: Pose
  to: Pose
  /** Where the stick first touches the sand; from there it slides. */
  touch: Point
  arc: number
  spin: number
  skid: number
  strike?: number
}

const outQuad = (t: number) => 1 - (1 - t) ** 2
const inQuad = (t: number) => t ** 2
const outCubic = (t: number) => 1 - (1 - t) ** 3

/** How high a throw rises: as high as the sand above the bundle lets it. */
function throwLift({throwTop}: SigStage, bundle: Pose[]): number {
  const highest = Math.min(...bundle.map(({y}) => y))
  return Math.max(40, highest - throwTop)
}

/** A stick slides the last part of its way. */
export const touchOf = (held: Pose, to: Pose): Point => ({
  x: held.x + (to.x - held.x) * 0.88,
  y: held.y + (to.y - held.y) * 0.88,
})

/** A bundle that is held low starts its flight higher, so that no stick dips under the zone. */
export function strikeHeight({zone, stick}: SigStage, bundle: Pose[], lift: number): number {
  const bottom = zone.y + zone.h
  let strike = STRIKE_MIN
  for (const {y, rot} of bundle) {
    const half = halfHeight(stick, rot - 4)
    const rise = lift - 0.3 * half
    if (rise > 0) strike = Math.max(strike, (y + half - bottom) / rise)
  }
  return Math.min(1, strike)
}

/** The highest point that the stick or its shadow reaches in a flight. */
export function flightTop({stick}: SigStage, flight: Flight, lift: number): number {
  const {held, to, touch, arc, spin, skid, strike = STRIKE_MIN} = flight
  const {len, thick} = stick
  const shadow = {len: len * SHADOW_LEN, thick: thick * SHADOW_THICK}
  const from = held.rot - 4
  const last = to.rot + spin + skid
  let top = touch.y - 0.08 * arc * lift - halfHeight(stick, last, 1 + 0.024 * arc)
  for (let k = 0; k <= 48; k++) {
    const t = k / 48
    const y = held.y + (touch.y - held.y) * outQuad(t)
    const z =
      t < 0.4 ? strike + (arc - strike) * outQuad(t / 0.4) : arc * (1 - inQuad((t - 0.4) / 0.6))
    const high = Math.max(0, z)
    const rot = from + (last - from) * outCubic(t)
    top = Math.min(
      top,
      y - z * lift - halfHeight(stick, rot, 1 + 0.3 * z),
      y + 0.4 * thick + 0.12 * high * lift - halfHeight(shadow, rot, 1 + 0.25 * high),
    )
  }
  return top
}

/** The asked height of a flight, or the greatest with which it stays below the stage's top line. */
export function safeArc(stage: SigStage, flight: Flight, lift: number): number {
  const isBelow = (arc: number) => flightTop(stage, {...flight, arc}, lift) >= stage.throwTop
  if (isBelow(flight.arc)) return flight.arc
  let low = 0
  let high = flight.arc
  for (let round = 0; round < 14; round++) {
    const middle = (low + high) / 2
    if (isBelow(middle)) low = middle
    else high = middle
  }
  return low
}

type Thrown = Pick<SigThrow, 'count' | 'faces' | 'plain'>

/** What each of the eight sticks does in a throw. */
export function throwCues(
  stage: SigStage,
  thrown: Thrown,
  seed: number,
  seq: number,
  delay: number,
): StickCue[] {
  const bundle = bundlePoses(stage)
  const rest = scatterPoses(seed, stage)
  const random = rng(seed ^ 625341585)
  const clock = throwClock(thrown)
  const lift = throwLift(stage, bundle)
  const strike = strikeHeight(stage, bundle, lift)
  // The bare sticks are counted from left to right.
  const counted = rest
    .map((_, i) => i)
    .filter(i => i < thrown.count && thrown.faces[i])
    .sort((a, b) => rest[a].x - rest[b].x)
  return bundle.map((held, i) => {
    const shown = i < thrown.count
    const to = shown ? rest[i] : held
    random()
    const turns = 1 + Math.floor(random() * 2)
    const more = random() * 0.6
    const skid = (random() - 0.5) * 14
    const flight = {held, to, touch: touchOf(held, to), arc: 0.55 + more, spin: 0, skid, strike}
    const place = counted.indexOf(i)
    return {
      seq,
      delay,
      kind: 'throw',
      bundle: held,
      to,
      bare: shown && thrown.faces[i],
      spin: 0,
      turns,
      arc: safeArc(stage, flight, lift),
      order: i,
      shown,
      countAt: place < 0 ? null : clock.countAt(place),
      skid,
      lift,
      strike,
    }
  })
}
