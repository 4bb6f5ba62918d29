/*
 * Builds the geometries of the pillars from tables of rings, listed from the top at y = 0
 * downwards. Most shapes get a capped crown first and then a column of rough rock that starts
 * where the crown or shaft ends; the jackpot has a smooth banded stem instead. The random numbers
 * come from fixed seeds, so the same function with the same k gives the same shape again.
 */
import type {BufferGeometry, Color} from 'three'
import {mulberry32} from '@/lib/drellin/seeds'
import {hex} from '../colors'
import {Builder, type Ring} from './builder'

/** Rock ends there. */
const FLOOR = -48

const ROCK = ['#b8775c', '#9c5f4c', '#c99070'].map(hex)
const FOOT = ROCK[1]
const LEDGE = ROCK[2]
const SANDSTONE = hex('#d9a77f')
const MASONRY_TOP = hex('#c98e62')
const MASONRY = hex('#b0744e')
const DARK = hex('#8a5338')
const BRASS = hex('#e0a050')
const GOLD = hex('#ffb020')
const BRONZE = hex('#5a3a28')
const JACKPOT_TOP = hex('#ffd36a')

/**
 * Fills the random parameter for rings without jitter. ringsOf sets none, so it has no effect on
 * the shape.
 */
const half = () => 0.5
const scaled = (color: Color, k: number) => color.clone().multiplyScalar(k)

type Row = readonly [y: number, r: number, color: Color, mask: number]
const ringsOf = (rows: readonly Row[], rot = 0): Ring[] =>
  rows.map(([y, r, color, mask]) => ({y, r, color, mask, rot}))

/** Rough rock, ledge upon ledge, down into the dark. */
function rockColumn(
  builder: Builder,
  random: () => number,
  yTop: number,
  rTop: number,
  sides: number,
  rot0 = 0,
) {
  const rings: Ring[] = []
  let y = yTop
  // Steps go down by 0.9 to 2.4. The loop stops at or below FLOOR without adding a ring there, and
  // the ring after it closes the column at exactly -48.
  for (let k = 0; y > FLOOR; k++) {
    const depth = -y
    // The column widens faster the deeper it goes: at depth 10 by 0.12 + 0.06 = 0.18. Even rings
    // stand out by 0.07 and odd ones draw in by 0.04, which makes the ledges.
    const r = rTop + 0.012 * depth + 0.0006 * depth * depth + (k % 2 ? -0.04 : 0.07)
    // Turn, colour and step draw from one sequence in this order, and walls then draws the jitter
    // from it. Another order, or one more draw, changes the whole column.
    const rot = rot0 + (random() - 0.5) * 0.08
    const color = scaled(ROCK[k % 3], 0.9 + 0.2 * random())
    rings.push({y, r, jitter: 0.07, rot, color})
    y -= 0.9 + 1.5 * random()
  }
  // At depth 48 the widening above comes to 0.576 + 1.3824 = 1.9584; this foot is 0.5 wider still.
  rings.push({y: FLOOR, r: rTop + 2.4584, color: scaled(FOOT, 0.6)})
  builder.walls(rings, sides, random)
}

/**
 * The first ring has to be the top one, since that is the one that gets the cap.
 */
function crowned(builder: Builder, rings: readonly Ring[], sides: number, top: Color) {
  const [first] = builder.walls(rings, sides, half)
  builder.cap(first, top)
}

export function startGeometry(): BufferGeometry {
  const builder = new Builder()
  const rows: Row[] = [
    [0, 1, SANDSTONE, 0],
    [-0.3, 1.05, LEDGE, 2],
    [-0.7, 0.98, ROCK[0], 1],
    [-1.8, 0.96, ROCK[0], 0],
  ]
  crowned(builder, ringsOf(rows), 9, SANDSTONE)
  rockColumn(builder, mulberry32(42), -1.8, 0.96, 9)
  return builder.build()
}

export function spireGeometry(k: number): BufferGeometry {
  const builder = new Builder()
  // For k = 2 this gives 9 sides, a turn of 0.4 and seed 135. Crown and rock share sides and turn,
  // so their faces line up.
  const sides = 7 + k
  const rot = 0.2 * k
  const rows: Row[] = [
    [0, 1, SANDSTONE, 0],
    [-0.22, 1.04, LEDGE, 0],
    [-0.62, 0.95, ROCK[0], 1],
    [-1.5, 0.92, ROCK[0], 0],
  ]
  crowned(builder, ringsOf(rows, rot), sides, SANDSTONE)
  rockColumn(builder, mulberry32(101 + 17 * k), -1.5, 0.92, sides, rot)
  return builder.build()
}

export function minaretGeometry(k: number): BufferGeometry {
  const builder = new Builder()
  const rot = Math.PI / 4
  const rows: Row[] = [
    [0, 1.22, MASONRY_TOP, 0],
    [-0.02, 1.32, BRASS, 2],
    [-0.3, 1.32, BRASS, 2],
    [-0.34, 1.2, MASONRY, 0],
    [-0.85, 1.24, DARK, 1],
    [-2, 1.28, MASONRY, 0],
  ]
  crowned(builder, ringsOf(rows, rot), 4, MASONRY_TOP)
  const length = 6 + 1.2 * k
  // f runs from 0 to 1, so the shaft begins at the crown's last ring, y -2 and radius 1.28. For k
  // = 1 it ends at -9.2 with radius 1.73, and the rock starts there a little wider.
  const shaft = Array.from({length: 6}, (_, j): Row => {
    const f = j / 5
    return [-2 - f * length, 1.28 + 0.45 * f, j % 2 ? scaled(DARK, 1.05) : MASONRY, 0]
  })
  builder.walls(ringsOf(shaft, rot), 4, half)
  for (let j = 0; j < 4; j++) {
    // The same quarter turn as the crown's puts a block at each corner of the square top. Heights
    // alternate between 0.5 and 0.62.
    const angle = (j / 4) * 2 * Math.PI + Math.PI / 4
    const at = [Math.cos(angle) * 0.9516, Math.sin(angle) * 0.9516] as const
    builder.block(at, [0, 0.5 + 0.12 * (j % 2)], [0.16, 0.06], MASONRY_TOP, 2)
  }
  rockColumn(builder, mulberry32(303 + 29 * k), -2 - length, 1.87, 7, 0.3)
  return builder.build()
}

export function gateGeometry(): BufferGeometry {
  const builder = new Builder()
  const rows: Row[] = [
    [0, 1, MASONRY_TOP, 0],
    [-0.02, 1.08, BRASS, 2],
    [-0.22, 1.08, BRASS, 2],
    [-0.26, 0.98, MASONRY, 0],
    [-0.6, 1, DARK, 1],
    [-1.6, 1.02, MASONRY, 0],
    [-1.62, 1.14, BRASS, 2],
    [-1.8, 1.14, BRASS, 2],
    [-1.84, 1.02, MASONRY, 0],
    [-6.5, 1.25, DARK, 0],
  ]
  crowned(builder, ringsOf(rows, Math.PI / 8), 8, MASONRY_TOP)
  for (let j = 0; j < 8; j++) {
    // The turn matches the crown's, so the eight posts stand just inside its corners.
    const angle = (j / 8) * 2 * Math.PI + Math.PI / 8
    const at = [Math.cos(angle) * 0.93, Math.sin(angle) * 0.93] as const
    builder.block(at, [0, 0.32], [0.1, 0.07], BRASS, 2)
  }
  rockColumn(builder, mulberry32(555), -6.5, 1.35, 8, 0.1)
  return builder.build()
}

export function jackpotGeometry(): BufferGeometry {
  const builder = new Builder()
  const rows: Row[] = [
    [0, 1, GOLD, 2],
    [-0.16, 1, GOLD, 2],
    [-0.2, 0.62, BRONZE, 0],
    [-0.7, 0.42, BRONZE, 1],
    [-3.2, 0.46, BRONZE, 0],
  ]
  crowned(builder, ringsOf(rows), 6, JACKPOT_TOP)
  // Segments 1, 4 and 7 get a gold ring with a bronze one 0.22 below it. Segment 10 would fit the
  // pattern too but is left plain, so the stem ends in a single ring at -48.2, just below FLOOR.
  const stem = Array.from({length: 11}, (_, j): Row[] => {
    const y = -3.2 - 4.5 * j
    const r = 0.46 + 0.07 * j + 0.04 * (j % 2)
    if (j % 3 !== 1 || j >= 10) return [[y, r, BRONZE, 0]]
    return [
      [y, r + 0.05, GOLD, 2],
      [y - 0.22, r + 0.05, BRONZE, 0],
    ]
  })
  builder.walls(ringsOf(stem.flat()), 6, half)
  return builder.build()
}
