/*
 * Finds a place for the mark of a walking piece near each hole on the second half of a side's
 * path, clear of the pieces that may stand around it. walkerPlaces collects the rectangles of
 * those pieces, has layRow lay one row at a time and stores the result for the stage. layRow gets
 * the candidates of each hole from layAt and prefers a way that the whole row can share. Stored
 * results are never renewed, so they hold only while a stage stays unchanged.
 */
import {pathCell} from '@/lib/voz/engine/board'
import type {Team} from '@/lib/voz/engine/types'
import {DOTS_FROM, MOVABLE_RING, OWNER_DOT, OWNER_RING} from '@/lib/voz/look/marks'
import {PIECE_CM, PIECE_DRAWN, pieceFoot} from '@/lib/voz/look/pieces'
import type {SigPieces} from '@/lib/voz/seats/table'
import {cmAt, lookOf} from '../lookups'
import {walkerDirOf} from '../spots'
import type {Point, SigStage, Spot} from '../types'
import {boxFor, strokeSize, WALKER, type WalkerLie, walkerLie} from './lie'

/** Where the marks of walkers lie, so that they cover neither a piece nor what lies under it. */

type Way = 'row2' | 'row' | 'above' | 'below'

/**
 * Both 'row2' and 'row' give `where: 'row'` and differ in `double`. A 'tight' place is the last
 * resort and may still touch rings or other pieces.
 */
export interface WalkerPlace extends WalkerLie {
  double: boolean
  where: 'row' | 'above' | 'below' | 'tight'
}

interface Rect {
  x0: number
  x1: number
  y0: number
  y1: number
}

/**
 * Indexed by team: `kinds[team]` is the walker's own kind.
 */
type Kinds = readonly [SigPieces, SigPieces]

/** For what draws a walker again only where it has moved; the board's marks are drawn from the state. */
export const samePlace = (a: WalkerPlace, b: WalkerPlace) =>
  a.cx === b.cx &&
  a.cy === b.cy &&
  a.angle === b.angle &&
  a.arm === b.arm &&
  a.reach === b.reach &&
  a.double === b.double

/** What a piece of a kind takes when it stands on a hole. */
function artRect(stage: SigStage, kind: SigPieces, {x, y}: Point): Rect {
  const unit = PIECE_CM * cmAt(stage, y) * (stage.pieceScale?.[kind] ?? 1)
  // The foot is the point of the drawing that lands on the hole, so shrinking a piece keeps it
  // standing there. With a unit of 40, a foot at 0.5 and an edge x1 at 0.9, the piece reaches 16
  // points to the right of the hole.
  const foot = pieceFoot(kind, stage.board)
  const {x0, x1, y0, y1} = PIECE_DRAWN[kind]
  return {
    x0: x - (foot.x - x0) * unit,
    x1: x + (x1 - foot.x) * unit,
    y0: y - (foot.y - y0) * unit,
    y1: y + (y1 - foot.y) * unit,
  }
}

const around = (x: number, y: number, w: number, h: number): Rect => ({
  x0: x - w / 2,
  x1: x + w / 2,
  y0: y - h / 2,
  y1: y + h / 2,
})

/** The ring of a piece that may move, and the mark of its owner. */
export function ringRects(
  stage: SigStage,
  kind: SigPieces,
  {x, y}: Point,
  withOwner: boolean,
): Rect[] {
  const cm = cmAt(stage, y)
  const {w, h, breath} = MOVABLE_RING
  const ring = around(x, y, w * breath * cm, h * breath * cm)
  if (!withOwner) return [ring]
  const unit = PIECE_CM * cm
  const scaled = unit * (stage.pieceScale?.[kind] ?? 1)
  const foot = pieceFoot(kind, stage.board)
  // The dot keeps its size when the piece is shrunk and only its distance from the foot follows
  // the scale, while the owner's ring below shrinks as a whole.
  if (stage.holes >= DOTS_FROM) {
    const side = OWNER_DOT.size * unit
    return [ring, around(x, y + (OWNER_DOT.y - foot.y) * scaled, side, side)]
  }
  // The centre is halfway between the foot and 1 in the drawing's measure: a foot at 0.8 puts it
  // 0.1 of the scaled unit below the hole.
  const low = y + ((foot.y + 1) / 2 - foot.y) * scaled
  return [ring, around(x, low, OWNER_RING.w * scaled, OWNER_RING.h * scaled)]
}

/** Half of what a mark's ink takes across and down. */
function inkHalf({angle, arm, reach}: WalkerLie, isDouble: boolean): {hx: number; hy: number} {
  // The upright box around the turned ink, halo included. For a reach of 50 the arm is 10, the
  // depth 7.07 and the edge 2.25, so a single mark at angle 0 takes about 5.8 across and 9.3 down
  // from its middle.
  const turn = (angle * Math.PI) / 180
  const depth = arm / Math.SQRT2
  const {thick, pad} = strokeSize(reach)
  const edge = thick / 2 + pad
  const along = (depth + (isDouble ? WALKER.gap * reach : 0)) / 2 + edge
  const across = depth + edge
  const c = Math.abs(Math.cos(turn))
  const s = Math.abs(Math.sin(turn))
  return {hx: c * along + s * across, hy: s * along + c * across}
}

type Span = [from: number, to: number]

/** The free point of a range that is nearest to the wished one. */
function freePoint(low: number, high: number, blocked: Span[], wish: number): number | undefined {
  // The nearest free point is either the wish, held within the range, or an end of the range or of
  // a blocked span, so no other points need trying. Span ends count as free. In 0 to 50 with 15 to
  // 30 blocked, a wish of 21 gives 15.
  if (low > high) return undefined
  const held = Math.min(high, Math.max(low, wish))
  let best: number | undefined
  for (const point of [held, low, high, ...blocked.flat()]) {
    if (point < low || point > high) continue
    if (blocked.some(([from, to]) => point > from && point < to)) continue
    if (best === undefined || Math.abs(point - wish) < Math.abs(best - wish)) best = point
  }
  return best
}

/** Marks stay below the far faces, their names and the pile among them. */
function farLimit(stage: SigStage): number {
  const faces = stage.seats.flatMap(({y}, seat) => {
    if (stage.seatSide[seat] !== 'far') return []
    const {size, name} = lookOf(stage, seat)
    return [y + size / 2 + (name === 'below' ? 24 : 10)]
  })
  // Row 3 is the far one; a pile counts only if it lies above that row's highest hole. As y grows
  // downwards, the greatest value found is the limit.
  const top = Math.min(...stage.pits[3].map(({y}) => y))
  const piles = (stage.piles ?? []).filter(({y}) => y < top).map(({y}) => y + 14)
  return Math.max(0, ...faces, ...piles)
}

interface Standing {
  pit: Spot
  rects: Rect[]
}

/** Every hole with the pieces that may stand on it beside a walker of the side. */
function standingOn(stage: SigStage, team: Team, kinds: Kinds): Standing[] {
  const theirs = kinds[team === 0 ? 1 : 0]
  return stage.pits.flatMap((row, index) => {
    const isMiddle = index === 1 || index === 2
    // When both sides play the same kind, the set keeps it from being measured twice.
    const stand = isMiddle ? [theirs] : [...new Set(kinds)]
    return row.map(pit => ({pit, rects: stand.map(kind => artRect(stage, kind, pit))}))
  })
}

interface Laying {
  stage: SigStage
  team: Team
  kind: SigPieces
  standing: Standing[]
  withOwner: boolean
}

type Layout = Record<Way, WalkerPlace | undefined> & {tight: WalkerPlace}

interface Blocker {
  rect: Rect
  clear: number
}

function layAt({stage, team, kind, standing, withOwner}: Laying, at: number, arm?: number): Layout {
  const {row, col} = pathCell(team, at, stage.holes)
  const pit = stage.pits[row][col]
  const step = walkerDirOf(stage, team, at)
  const whole = walkerLie(pit, step)
  // The box depends on the arm and is worked out again, but the reach stays, so a shortened mark
  // keeps its thickness.
  const lie =
    arm !== undefined && arm < whole.arm ? {...whole, arm, box: boxFor(arm, whole.reach)} : whole
  const ux = step.x / lie.reach
  const uy = step.y / lie.reach
  const art = artRect(stage, kind, pit)
  // The walker's own rings block its mark just as its drawing does.
  const own = [art, ...ringRects(stage, kind, pit, withOwner)]
  // Own parts keep 1 point of distance and other pieces 2. The walker's hole is left out by
  // identity, which works because both sides of the comparison come from `stage.pits`.
  const blockers: Blocker[] = [
    ...own.map(rect => ({rect, clear: WALKER.clear})),
    ...standing
      .filter(one => one.pit !== pit)
      .flatMap(({rects}) => rects.map(rect => ({rect, clear: WALKER.clear + WALKER.own}))),
  ]

  // Works in distance t from the hole towards the next one. The band from top to bottom covers the
  // whole way, since a row may slope.
  const alongRow = (isDouble: boolean, from: Blocker[], wish: number) => {
    const {hx, hy} = inkHalf(lie, isDouble)
    const top = Math.min(pit.y, pit.y + step.y) - hy
    const bottom = Math.max(pit.y, pit.y + step.y) + hy
    const blocked = from
      .filter(({rect, clear}) => rect.y0 - clear < bottom && rect.y1 + clear > top)
      .map(({rect, clear}): Span => {
        // The distances at which the mark's ink would just reach either side of the rectangle.
        // They come out swapped when the way leads left: from x 100 with ux -1, a rectangle from
        // 60 to 70, clear 2 and hx 6, they are 48 and 22, so the span is 22 to 48.
        const a = (rect.x0 - clear - hx - pit.x) / ux
        const b = (rect.x1 + clear + hx - pit.x) / ux
        return a < b ? [a, b] : [b, a]
      })
    return freePoint(0, lie.reach, blocked, wish)
  }
  const onRow = (isDouble: boolean): WalkerPlace | undefined => {
    const t = alongRow(isDouble, blockers, WALKER.at * lie.reach)
    if (t === undefined) return undefined
    return {...lie, cx: pit.x + ux * t, cy: pit.y + uy * t, double: isDouble, where: 'row'}
  }
  const off = (where: 'above' | 'below'): WalkerPlace | undefined => {
    const {hx, hy} = inkHalf(lie, false)
    const x = (art.x0 + art.x1) / 2
    const blocked = blockers
      .filter(({rect, clear}) => rect.x0 - clear < x + hx && rect.x1 + clear > x - hx)
      .map(({rect, clear}): Span => [rect.y0 - clear - hy, rect.y1 + clear + hy])
    let y: number | undefined
    if (where === 'above') {
      // The wish is the spot closest to the walker's own art and rings; blocked spans can only
      // push the mark further up, until the far limit leaves no room.
      const start = Math.min(...own.map(({y0}) => y0)) - WALKER.clear - hy
      y = freePoint(farLimit(stage) + hy, start, blocked, start)
    } else {
      const start = Math.max(...own.map(({y1}) => y1)) + WALKER.clear + hy
      const lowest = Math.max(...stage.pits[0].map(one => one.y))
      y = freePoint(start, Math.min(lowest, stage.throwTop) - hy, blocked, start)
    }
    // A mark too far off would no longer seem to belong to its hole, so that way counts as having
    // no room.
    if (y === undefined || Math.abs(y - pit.y) > WALKER.off * cmAt(stage, pit.y)) return undefined
    return {...lie, cx: x, cy: y, double: false, where}
  }
  // Only the walker's own drawing counts here, and the mark stops short of halfway. With a reach
  // of 50 the most is 24: art that is cleared at 18 gives 18, art that is cleared at 30 gives 24.
  const most = lie.reach / 2 - WALKER.shy
  const past = alongRow(false, [{rect: art, clear: WALKER.clear}], 0)
  const t = Math.max(0, Math.min(past ?? most, most))
  return {
    row2: stage.holes < DOTS_FROM ? onRow(true) : undefined,
    row: onRow(false),
    above: off('above'),
    below: off('below'),
    tight: {...lie, cx: pit.x + ux * t, cy: pit.y + uy * t, double: false, where: 'tight'},
  }
}

const SINGLE = ['row', 'above', 'below'] as const

/** The places of one row of the board, which agree as far as they can. */
function layRow(laying: Laying, row: number[]): [at: number, place: WalkerPlace][] {
  const whole = row.map(at => layAt(laying, at))
  const ways: Way[] = laying.stage.holes < DOTS_FROM ? ['row2', ...SINGLE] : [...SINGLE]
  for (const way of ways) {
    // Holes without this way drop out, so equal lengths mean that the whole row has it.
    const places = whole.flatMap(layout => layout[way] ?? [])
    if (places.length === row.length) return row.map((at, i) => [at, places[i]])
  }
  // The shorter arm is tried only once no way suits the whole row at full size.
  const short = row.map(at => layAt(laying, at, WALKER.leastArm))
  const count = (way: Way) => row.filter((_, i) => whole[i][way] ?? short[i][way]).length
  // A tie keeps the earlier way, so lying in the row wins over above, and above over below.
  const preferred = SINGLE.reduce((best, way) => (count(way) > count(best) ? way : best))
  const order = [preferred, ...SINGLE.filter(way => way !== preferred)]
  return row.map((at, i) => {
    // Within a way the full size comes before the short one, but a short mark in the preferred way
    // comes before a full one elsewhere.
    const found = order.flatMap(way => whole[i][way] ?? short[i][way] ?? [])
    return [at, found[0] ?? whole[i].tight]
  })
}

/**
 * Weak keys let the places go together with their stage.
 */
const known = new WeakMap<SigStage, Map<string, Map<number, WalkerPlace>>>()

/** The place of each position of a side on the second half of its path. */
export function walkerPlaces(
  stage: SigStage,
  team: Team,
  kinds: Kinds,
  withOwner = false,
): Map<number, WalkerPlace> {
  const stored = known.get(stage) ?? new Map<string, Map<number, WalkerPlace>>()
  known.set(stage, stored)
  const key = [team, ...kinds, withOwner ? 1 : 0].join()
  const before = stored.get(key)
  if (before) return before
  const {holes} = stage
  const standing = standingOn(stage, team, kinds)
  const laying = {stage, team, kind: kinds[team], standing, withOwner}
  // With 12 holes these are positions 24 to 47. The map is handed out as stored, so a caller that
  // changed it would change it for everyone.
  const places = new Map(
    [2, 3].flatMap(row =>
      layRow(
        laying,
        Array.from({length: holes}, (_, i) => row * holes + i),
      ),
    ),
  )
  stored.set(key, places)
  return places
}

export function walkerPlaceAt(
  stage: SigStage,
  team: Team,
  at: number,
  kinds: Kinds,
  withOwner = false,
): WalkerPlace {
  const place = walkerPlaces(stage, team, kinds, withOwner).get(at)
  if (place) return place
  // Positions on the first half have no entry and get the default lie, with no regard to pieces.
  const {row, col} = pathCell(team, at, stage.holes)
  const lie = walkerLie(stage.pits[row][col], walkerDirOf(stage, team, at))
  return {...lie, double: false, where: 'row'}
}
