import type {SigRules} from './rules'

export type Team = 0 | 1

export type SigThrowName = 'sig' | 'bagra' | 'hajba' | 'hmar' | 'three' | 'four' | 'five' | 'six'
export type SigFreeName = 'sig' | 'bagra' | 'hajba'

export interface SigThrow {
  name: SigThrowName
  /** The sticks thrown. */
  count: number
  /** Which of them fell bare. */
  faces: boolean[]
  /** How many fell bare. */
  plain: number
}

export interface SigSeat {
  team: Team
  house: boolean
}

export interface SigPiece {
  id: number
  team: Team
  /** The position on its team's path, or -1 when it is dead. */
  at: number
  /** Not freed yet: it stands in the home row and does not move. */
  locked: boolean
  /** Edition 2: the seats that the freed piece belongs to. */
  owners?: number[]
  /** It has made its backward move. */
  shila?: boolean
}

interface SigPending {
  name: SigFreeName
  frees: number
  /** The throw's place in the chain. */
  throw: number
}

export interface SigRedouf {
  by: number
  for: number
  /** Frees thrown from this place of the chain on are shared. */
  after: number
}

export interface SigWalker {
  piece: number
  /** It has walked its lap and is back in the house. */
  open?: boolean
}

export interface SigWaiting {
  seat: number
  team: Team
  victim: number
}

type SigPhase = 'throwing' | 'moving' | 'endgame' | 'over'

/**
 * A match. It is never changed: every action makes a new one. It holds the generator, so it never
 * goes to another player's phone as it is; `sigViewFor` makes what may be sent.
 */
export interface SigState {
  rules: SigRules
  seed: number
  rng: number
  seats: SigSeat[]
  turn: number
  /** Per team, which of its seats plays next, counted within the team. */
  hands?: [number, number]
  phase: SigPhase
  pieces: SigPiece[]
  open: [boolean, boolean]
  tlab: [boolean, boolean]
  /** This turn's throws. */
  chain: SigThrow[]
  /** Numbers thrown this turn and not moved yet. */
  banked: number[]
  /** Frees that wait for the end of the chain (edition 1). */
  bankedFrees: number
  /** Per team, the home positions that pieces were freed from. */
  marks: [number[], number[]]
  last: SigThrow | null
  winner: Team | null
  drawn: boolean
  duel: boolean
  entered?: [boolean, boolean]
  /** Frees that wait for the end of the chain (edition 2). */
  pending?: SigPending[]
  redouf?: SigRedouf[]
  /** Seats that took part in a redouf. */
  rode?: number[]
  /** Seats that have made their backward move. */
  shilaSpent?: number[]
  /** Seats that came back into play after losing their first piece. */
  backInPlay?: number[]
  /** Seats that play without a piece of their own. */
  inPlay?: number[]
  walkers?: [SigWalker | null, SigWalker | null]
  /** A piece taken in the duel, which the next throw kills or gives back. */
  waiting?: SigWaiting
  atyar?: boolean
  /** Turns passed without a kill since atyar began (edition 1). */
  calm?: number
}

export interface SigMove {
  piece: number
  steps: number
  /** The positions passed; the last is the destination. */
  path: number[]
  to: number
  kill: number | null
  /** An enemy that may not be killed and stays on the same hole. */
  share: number | null
  entry?: true
  back?: true
}

type SigThrowAction = {type: 'throw'; seat: number}
export type SigMoveAction = {
  type: 'move'
  seat: number
  piece: number
  steps: number
  back?: boolean
}
export type SigRedoufAction = {type: 'redouf'; seat: number; for: number}
export type SigAction = SigThrowAction | SigMoveAction | SigRedoufAction

export type SigEvent =
  | {type: 'throw'; seat: number; team: Team; roll: SigThrow}
  | {type: 'open'; team: Team}
  | {type: 'tlab'; team: Team}
  | {type: 'free'; team: Team; piece: number; from: number; to: number; owners?: number[]}
  | {
      type: 'move'
      team: Team
      piece: number
      from: number
      to: number
      steps: number
      path: number[]
    }
  | {type: 'entry'; team: Team; piece: number}
  | {type: 'shila'; team: Team; piece: number}
  | {type: 'kill'; team: Team; piece: number | null; victim: number}
  | {type: 'share'; piece: number; with: number}
  | {type: 'walker'; team: Team; piece: number; was: number | null}
  | {type: 'lap'; team: Team; piece: number}
  | {type: 'walker-off'; team: Team; piece: number}
  | {type: 'donkey'; seat: number; lost: number[]; frees: number}
  | {type: 'cancel'; seat: number; name: SigFreeName; by: number; frees: number}
  | {type: 'redouf'; by: number; for: number}
  | {type: 'redouf-made'; by: number; for: number; pieces: number[]}
  | {type: 'redouf-split'; by: number; for: number; kept: number[]; mine: number[]}
  | {type: 'redouf-off'; by: number; for: number}
  | {type: 'tamenka'; seat: number}
  | {type: 'atyar'; by?: 'owner'}
  | {type: 'endgame'}
  | {type: 'taken'; seat: number; team: Team; victim: number}
  | {type: 'back'; seat: number; victim: number}
  | {type: 'pass'; seat: number; to: number; lost: number[]}
  | {type: 'over'; winner: Team | null}
