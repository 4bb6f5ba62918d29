import type {Seat} from '../seats'
import type {MariassPlay} from '../tricks'

export type ShoutKind =
  | 'contract'
  | 'double'
  | 'allPassed'
  | 'emjiRight'
  | 'emjiWrong'
  | 'sleep'
  | 'sleepFalse'
  | 'sleepBroken'
  | 'capot'
  | 'teis'

/** What is called out over the table; from nobody's seat where all are meant. */
export interface Shout {
  key: number
  seat: Seat | null
  kind: ShoutKind
}

/** A trick on its way to whoever took it. */
export interface Sweep {
  key: number
  plays: readonly MariassPlay[]
  winner: Seat
}
