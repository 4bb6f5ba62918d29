import type {MessageDescriptor} from '@lingui/core'
import type {SigFreeName, Team} from '../engine/types'
import type {SigPieces} from '../seats/table'

/** The app's message function. */
export type Translate = (message: MessageDescriptor) => string
/** The seat belongs to the person who holds the phone. */
export type IsMine = (seat: number) => boolean
export type KindOf = (team: Team) => SigPieces

/** Something that the table calls out. */
export type TableCall =
  /** `frees`: how many pieces the throw frees, where the match can't tell any more (edition 1). */
  | {kind: SigFreeName; seat: number; frees?: number}
  /** `cancel.by`: the number that took the throw before it back, 4 a bagra and 3 a hajba. */
  | {kind: 'number'; cancel?: {by: number}}
  | {kind: 'donkey'; count?: number; lost?: number[]}
  | {kind: 'donkeyFirst' | 'duelMiss' | 'open' | 'tlab' | 'shila'}
  | {kind: 'atyar'; by?: 'owner'; gather?: true; team: Team}
  | {kind: 'endgame'; team: Team}

/** What a call shows. */
export interface CallWords {
  big: string
  /** May be empty. */
  small: string
  tone: 'gold' | 'ember' | 'plain'
  /** It stays up longer. */
  long?: true
}

/** Words with the moment, in milliseconds, at which they show. */
export interface TimedWords {
  delay: number
  words: CallWords
}
