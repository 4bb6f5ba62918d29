/** Who sits at a local table, and what they play with. */

export type SigPieces = 'twigs' | 'shells' | 'dung'

const THEIRS: Record<SigPieces, SigPieces> = {twigs: 'dung', dung: 'twigs', shells: 'twigs'}

export const isPieces = (value: unknown): value is SigPieces =>
  typeof value === 'string' && Object.hasOwn(THEIRS, value)

/** The kind of pieces that the other side plays with. */
export const theirPieces = (pieces: SigPieces): SigPieces => THEIRS[pieces]

/** One side of a table whose people share the phone. */
export interface SigSide {
  name: string
  people: string[]
  /** House players on the side. */
  house: number
}

/** People share this phone, or its owner plays with and against the house. */
export type SigTableSpec =
  | {way: 'phone'; sides: [SigSide, SigSide]}
  | {way: 'house'; partners: number; rivals: number; host?: unknown}

export const SIG_ONE_ON_ONE: SigTableSpec = {way: 'house', partners: 0, rivals: 1}
