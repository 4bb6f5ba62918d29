import type {SigPieces} from '../seats/table'

/** What a board is made of. */
export type SigBoard = 'sand' | 'wood'

/** The size of one piece unit in centimetres of the board. */
export const PIECE_CM = 6

/** The part of its square that a drawn piece fills, in piece units. */
interface ArtBox {
  x0: number
  x1: number
  y0: number
  y1: number
}

export const PIECE_DRAWN: Record<SigPieces, ArtBox> = {
  twigs: {x0: 0.36, x1: 0.68, y0: 0.05, y1: 0.95},
  shells: {x0: 0.22, x1: 0.78, y0: 0.45, y1: 0.95},
  dung: {x0: 0.22, x1: 0.76, y0: 0.4, y1: 0.95},
}

export const PIECE_KINDS = Object.keys(PIECE_DRAWN) as SigPieces[]

/** A piece sinks a little into the sand, and stands higher in the cups of a wooden board. */
const FOOT: Record<SigPieces, Record<SigBoard, number>> = {
  twigs: {sand: 0.88, wood: 0.9},
  shells: {sand: 0.85, wood: 0.87},
  dung: {sand: 0.85, wood: 0.87},
}

/** The point of the drawn piece that stands on a hole, in piece units. */
export const pieceFoot = (kind: SigPieces, board: SigBoard) => ({x: 0.5, y: FOOT[kind][board]})

/** The length of a throwing stick for its thickness. */
export const STICK_ASPECT = 13

/** The bubble of a cry beside a face. */
export const CRY = {w: 148, h: 34} as const
