import type {WorldId} from '@/lib/voz/look/look'
import {overlap} from '@/lib/voz/stage/lookups'
import {PLATE_GAP, PLATE_PAD} from '@/lib/voz/stage/measures'
import type {Box, SigStage} from '@/lib/voz/stage/types'

export type Side = 'left' | 'right'

/** Where the edges of the window darken: fractions of the stage's box. */
export const VIGNETTE = {cx: 0.5, cy: 0.46, r: 0.72, from: 0.55}

export const SCALLOPS = 4
const CORD = 10
export const TASSEL = {cord: CORD, length: CORD + 12, top: 8}

export const hemDrop = (h: number) => Math.max(18, 0.06 * h)

const around = (x: number, y: number, r: number): Box => ({x: x - r, y: y - r, w: 2 * r, h: 2 * r})

/** Where the lantern, the tea and the fire stand, and what room they take. */
export function dressingSide({w, h, insets}: SigStage, side: Side = 'right') {
  const at = (d: number) => (side === 'right' ? w - insets.right - d : insets.left + d)
  const lantern = {x: at(30), top: 0.2 * h}
  const tray = {x: at(46), y: 0.7 * h}
  const fire = {x: at(16), y: 0.66 * h, size: 42}
  const things = (world: WorldId): Box[] => {
    if (world === 'khaima') {
      const column = {x: lantern.x - 14, y: 0, w: 28, h: lantern.top + 106}
      return [column, around(lantern.x, lantern.top + 82, 70)]
    }
    if (world === 'atay') {
      return [{x: tray.x - 50, y: tray.y - 66, w: 100, h: 88}, around(at(40), tray.y, 80)]
    }
    if (world === 'night') {
      return [around(fire.x, fire.y, 21), around(at(14), 0.58 * h, 0.42 * h)]
    }
    return []
  }
  return {at, lantern, tray, fire, things}
}

/** The lantern reaches so far below its place; hung as high as can be, its cap is still seen. */
const LANTERN = {half: 14, foot: 106, least: -46}

/** The tray's drawing: how wide it is, how far its foot stands below its point, how far it rises above. */
export const TRAY = {w: 90, foot: 22, rise: 32}

/**
 * On a small phone the board reaches to the edges: there the lantern hangs higher, and what stands
 * beside the board comes nearer, so that nothing covers a hole.
 */
export function clearOfHoles(stage: SigStage, side: Side) {
  const {lantern, tray, fire} = dressingSide(stage, side)
  const beside = (x: number, half: number) =>
    stage.pits.flat().filter(pit => Math.abs(pit.x - x) < half + 3 * pit.cm)
  const above = beside(lantern.x, LANTERN.half).map(({y, cm}) => y - 5 * cm - LANTERN.foot)
  const below = (x: number, half: number) => beside(x, half).map(({y, cm}) => y + 2 * cm)
  return {
    lantern: {...lantern, top: Math.max(LANTERN.least, Math.min(lantern.top, ...above))},
    tray: {...tray, y: Math.max(tray.y, ...below(tray.x, TRAY.w / 2).map(y => y + TRAY.rise))},
    fire: {...fire, y: Math.max(fire.y, ...below(fire.x, fire.size / 2).map(y => y + fire.size))},
  }
}

/** The hem hangs its tassels between faces and names, not over them. */
export function hemTassels(stage: SigStage): number[] {
  const {w, h, seats, seatSide, look, avatar} = stage
  const top = hemDrop(h) / 2
  const taken = seats.flatMap(({x, y}, seat): Box[] => {
    const name = seatSide[seat] === 'near' ? 'below' : 'right'
    const own = look?.[seat] ?? {size: avatar, name, nameMax: 110}
    const half = (own.size + 8) / 2
    const wide = own.nameMax + PLATE_PAD
    const face = {x: x - half, y: y - half, w: 2 * half, h: 2 * half}
    if (own.name === 'below') return [face, {x: x - wide / 2, y: y + half + 1, w: wide, h: 18}]
    const left = own.name === 'right' ? x + half + 2 : x - half - 2 - wide
    return [face, {x: left, y: y - 9, w: wide, h: 18}]
  })
  const half = TASSEL.top / 2 + PLATE_GAP
  return [1, 2, 3]
    .map(joint => (joint * w) / SCALLOPS)
    .filter(x => {
      const box = {x: x - half, y: top, w: 2 * half, h: TASSEL.length + PLATE_GAP}
      return !taken.some(other => overlap(box, other))
    })
}
