import type {SigBoard} from './pieces'

/** A hole of a picture: x and cm are fractions of the width, y of the height. */
export interface ArtPit {
  x: number
  y: number
  /** One centimetre of the real board. */
  cm: number
}

export interface BoardArt {
  width: number
  height: number
  /** The holes of a row in the picture. */
  holes: number
  /** The lower edge of the board. */
  foot: number
  /** Four rows, the near one first. */
  pits: ArtPit[][]
}

/** The boards that have a picture of their own. */
export const ART_HOLES = [10, 12, 16, 21] as const

/** Each row's height, and its first hole; the last one mirrors it. */
const ROWS = [
  {y: 0.575, x: 0.1},
  {y: 0.46, x: 0.125},
  {y: 0.36, x: 0.15},
  {y: 0.275, x: 0.17},
]

/** Neighbouring holes lie so many centimetres apart. */
const HOLE_CM = 7

/** A row of holes between `x` and its mirror image. */
export function artRow({x, y}: {x: number; y: number}, holes: number): ArtPit[] {
  const gap = (1 - 2 * x) / (holes - 1)
  return Array.from({length: holes}, (_, i) => ({x: x + i * gap, y, cm: gap / HOLE_CM}))
}

const artOf = (holes: number): BoardArt => ({
  width: 1688,
  height: 844,
  holes,
  foot: 0.645,
  pits: ROWS.map(row => artRow(row, holes)),
})

const ARTS = ART_HOLES.map(artOf)

/** The picture of a board for that many holes: where its holes lie. Sand and wood lie alike. */
export const boardArt = (holes: number, _board: SigBoard = 'sand'): BoardArt =>
  ARTS.find(art => art.holes >= holes) ?? ARTS[ARTS.length - 1]
