import type {Team} from '../engine/types'
import type {StickCue, ThrowClock} from '../stage/throw/types'
import type {Spot} from '../stage/types'
import type {TableCall} from '../words/call'
import type {SigDeath, VozNews} from '../words/news'

/** All times are milliseconds from the start of the plan. */

export interface PieceMotion {
  /**
   * walk: hole by hole. free: one hop into play. glide: aside, or to its place when the play gathers.
   * die: into the sand. lift, settle: into the hand, and back.
   */
  kind: 'walk' | 'free' | 'glide' | 'die' | 'lift' | 'settle'
  delay: number
  length: number
  /** Where the piece goes. It begins with the spot that the piece leaves. */
  path: Spot[]
}

/** A call with the side that makes it. */
export type PlanCall = TableCall & {team: Team; delay: number}

export interface SandMark {
  team: Team
  /** The position on the side's path. */
  idx: number
  /** When it is traced, or null for a mark that is there already. */
  delay: number | null
}

/** A burst of sand. */
export interface Puff extends Spot {
  big: boolean
  delay: number
}

/** What the board shows of one step of a match. */
export interface SigPlan {
  /** The number of the step. */
  seq: number
  sticks?: {seat: number; delay: number; cues: StickCue[]; clock: ThrowClock}
  /** In order; a piece may come twice. */
  pieces: [id: number, motion: PieceMotion][]
  calls: PlanCall[]
  news: VozNews[]
  deaths: SigDeath[]
  /** Every mark on the sand after the step, the new ones with their moment. */
  marks: SandMark[]
  puffs: Puff[]
  over?: {winner: Team | null; delay: number}
  /** When everything has ended, words included. */
  length: number
}
