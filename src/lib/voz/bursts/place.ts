import type {SigHeard} from '@/lib/voz/api/line/types'
import {CORNER_BUTTON} from '@/lib/voz/coach/watch'
import {cryBeside} from '@/lib/voz/stage/lane'
import {lookOf, overlap} from '@/lib/voz/stage/lookups'
import {DEFAULT_NAME_MAX, FRAME, PLATE_H} from '@/lib/voz/stage/measures'
import type {Box, Point, SigStage} from '@/lib/voz/stage/types'
import {BURST_MS} from './live'

/** In points. */
export const BURST_SIZE = 56
export const ROW_BURST_SIZE = 30
/** How far a burst rises while it fades. */
export const BURST_DRIFT = 14

const MARGIN = 6
/** A burst touches the face that it comes from. */
const OVERLAP = 6
const STEP = 12
const BLOCK_MARGIN = 2

export const burstBox = ({x, y}: Point, size: number): Box => ({
  x: x - size / 2,
  y: y - size / 2,
  w: size,
  h: size,
})

/** A burst stays in the box, also when it has risen. */
function within({w, h}: SigStage, {x, y}: Point, size: number): Point {
  const edge = size / 2 + MARGIN
  return {
    x: Math.max(edge, Math.min(w - edge, x)),
    y: Math.max(edge + BURST_DRIFT, Math.min(h - edge, y)),
  }
}

const topRow = (stage: SigStage, size: number) => stage.insets.top + size / 2 + MARGIN

/** Where what a seat shows goes: towards the board from its face. */
export function burstAt(stage: SigStage, seat: number | null, size = BURST_SIZE): Point {
  if (seat === null) return watcherAt(stage, size)
  const at = stage.seats[seat]
  if (!at) return within(stage, {x: stage.w / 2, y: topRow(stage, size)}, size)
  const away = (lookOf(stage, seat).size + size) / 2 - OVERLAP
  const y = stage.seatSide[seat] === 'far' ? at.y + away : at.y - away
  return within(stage, {x: at.x, y}, size)
}

/** Faces, names, and where the seats' own bursts show. */
export function seatBlocks(stage: SigStage, size = BURST_SIZE): Box[] {
  return stage.seats.flatMap(({x, y}, seat) => {
    const {size: face, name, nameMax = DEFAULT_NAME_MAX} = lookOf(stage, seat)
    const half = face / 2
    const names = {
      right: {x: x + half, y: y - half, w: 6 + nameMax, h: face},
      left: {x: x - half - 6 - nameMax, y: y - half, w: 6 + nameMax, h: face},
      below: {x: x - nameMax / 2, y: y + half, w: nameMax, h: PLATE_H},
    }
    return [burstBox({x, y}, face), names[name], burstBox(burstAt(stage, seat, size), size)]
  })
}

/** Where the only player across says something, and where their state is told. */
export function cryBlocks(stage: SigStage): Box[] {
  return stage.seats.flatMap(({x, y}, seat) => {
    const cry = cryBeside(stage, seat, true)
    if (!cry) return []
    const half = (lookOf(stage, seat).size + FRAME) / 2
    const wide = cry.out + cry.maxWidth
    return [
      {x: cry.side === 'right' ? x + half : x - half - wide, y: y - half, w: wide, h: 2 * half},
    ]
  })
}

/** The round buttons in the upper corners. */
function cornerBlocks({w, insets}: SigStage): Box[] {
  const {size, top, side} = CORNER_BUTTON
  const corner = {y: insets.top, w: size + side, h: top + size}
  return [
    {x: insets.left, ...corner},
    {x: w - insets.right - corner.w, ...corner},
  ]
}

/** The first free place along the top, from the middle outwards; then the same across the board. */
export function watcherAt(stage: SigStage, size = BURST_SIZE, extra: readonly Box[] = []): Point {
  const blocks = [...seatBlocks(stage, size), ...cornerBlocks(stage), ...extra].map(
    ({x, y, w, h}): Box => ({
      x: x - BLOCK_MARGIN,
      y: y - BLOCK_MARGIN,
      w: w + 2 * BLOCK_MARGIN,
      h: h + 2 * BLOCK_MARGIN,
    }),
  )
  const middle = stage.w / 2
  const edge = size / 2 + MARGIN
  const rows = [topRow(stage, size), stage.h / 2].map(y => within(stage, {x: middle, y}, size).y)
  for (const y of rows) {
    for (let out = 0; out <= middle; out += STEP) {
      for (const x of out === 0 ? [middle] : [middle - out, middle + out]) {
        if (x < edge || x > stage.w - edge) continue
        if (!blocks.some(block => overlap(block, burstBox({x, y}, size)))) return {x, y}
      }
    }
  }
  return {x: middle, y: rows[0]}
}

const NOBODY: ReadonlySet<string> = new Set()

/** Where the emotes of those who watch show, by the key of what was heard. */
export function watcherSpots(
  stage: SigStage,
  heard: readonly SigHeard[],
  skip: ReadonlySet<string> = NOBODY,
  blocked: readonly Box[] = [],
): Map<number, Point> {
  const spots = new Map<number, Point>()
  const last = new Map<string, {at: number; spot: Point}>()
  for (const {key, from, seat, at} of heard) {
    if (seat !== null || skip.has(from)) continue
    const others = [...last].flatMap(([did, shown]) =>
      did !== from && shown.at + BURST_MS > at ? [burstBox(shown.spot, BURST_SIZE)] : [],
    )
    const spot = watcherAt(stage, BURST_SIZE, [...blocked, ...others])
    spots.set(key, spot)
    last.set(from, {at, spot})
  }
  return spots
}
