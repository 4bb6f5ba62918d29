import type {SigThrowName} from '../engine/types'
import type {Box} from '../stage/types'

/** What the lesson comments. */
export type LessonLine =
  | {kind: 'first'; sharib: boolean}
  | {kind: 'turn'}
  /** How the sticks fell. */
  | {kind: 'read'; sharib: boolean; roll: SigThrowName}
  /** A piece may move by these numbers. */
  | {kind: 'place'; kill: boolean; numbers: number[]}
  /** What the house player did: the pieces that it took, where it moved at all. */
  | {kind: 'house'; ate?: number[]; donkey: boolean}
  /** Pieces of the learner that may be taken. */
  | {kind: 'danger'; pieces: number[]}
  | {kind: 'done'; killed: boolean}

/** What is to be said, and what the card may not cover. */
export interface CoachOptions {
  words: string
  buttons: readonly string[]
  /** No line above the words. */
  bare: boolean
  /** The words are about the board. */
  board: boolean
  keepClear: readonly Box[]
  isRTL: boolean
  names: readonly string[]
  /** What each side has taken: the near one, the far one. */
  kills: readonly [number, number]
  /** The phone's text scale. */
  scale?: number
  /** While the sticks are still to be thrown: every piece, and the held bundle. */
  pieces?: readonly Box[]
  sticks?: Box
}

export interface CoachPlace {
  dock: 'top' | 'bottom'
  width: number
  scale: number
  box: Box
  /** From the edges of the stage. */
  left?: number
  right?: number
  top?: number
  bottom?: number
}
