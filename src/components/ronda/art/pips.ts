import type {Rank, Suit} from '@/lib/ronda/deck'
import {place, type Shape} from './shapes'
import {suitShapes} from './signs'

type Spot = readonly [x: number, y: number, turn?: number]

/** For each number the size of its signs, and where they stand. */
type Layout = Partial<Record<Rank, readonly [size: number, ...spots: Spot[]]>>

const middle = (...rows: number[]): Spot[] => rows.map(y => [50, y])
/** The same spots on the left and on the right of the middle. */
const sides = (x: number, ...rows: number[]): Spot[] =>
  rows.flatMap(y => [[50 - x, y] as const, [50 + x, y] as const])
const headlong = (spots: Spot[]): Spot[] => spots.map(([x, y]) => [x, y, 180])

const ROUND: Layout = {
  2: [52, ...middle(44, 108)],
  3: [40, ...middle(32, 76, 120)],
  4: [38, ...sides(19.5, 52, 100)],
  5: [33, ...sides(20, 46, 106), ...middle(76)],
  6: [30, ...sides(18, 42, 76, 110)],
  7: [27, ...sides(19, 41, 76, 111), ...middle(58.5)],
}

/** Their points look to the nearer edge. */
const SWORDS: Layout = {
  2: [100, [35, 76], [65, 76, 180]],
  3: [84, ...sides(23, 76), ...headlong(middle(76))],
  4: [62, ...sides(18.5, 43), ...headlong(sides(18.5, 109))],
  5: [54, ...sides(21, 42), ...middle(76), ...headlong(sides(21, 110))],
  // Side by side their hilts would touch, so the middle ones stand further out.
  6: [54, ...sides(24, 47), ...middle(40), ...headlong([...sides(24, 105), ...middle(112)])],
  7: [
    46,
    ...sides(23, 40),
    ...middle(34),
    [50, 76, 90] as const,
    ...headlong([...sides(23, 112), ...middle(118)]),
  ],
}

const CLUBS: Layout = {
  2: [84, [32, 71], [69, 81]],
  3: [62, [27, 64], [50, 76], [73, 88]],
  4: [58, ...sides(17, 45, 107)],
  5: [50, ...sides(19.5, 43, 109), ...middle(76)],
  6: [41, ...sides(17, 34, 76, 118)],
  7: [38, ...sides(19, 35, 76, 117), ...middle(55.5)],
}

const LAYOUT = {O: ROUND, C: ROUND, E: SWORDS, B: CLUBS}

/** The signs of a number card, as many as it counts. */
export function pips(suit: Suit, rank: Rank): Shape[] {
  const [size, ...spots] = LAYOUT[suit][rank] ?? [0]
  return spots.map(([x, y, turn]) => place(suitShapes(suit), x, y, size / 100, turn))
}
