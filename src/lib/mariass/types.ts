import type {Card} from './deck'
import type {ByTeam, Seat, Team} from './seats'
import type {Call, MariassPlay, TrickRules} from './tricks'

export interface MariassRules extends TrickRules {
  /** Open bidding up a ladder of calls, or two rounds about a card that is turned up. */
  mode: 'billet' | 'turnike'
  /** The match points at which the match can end. */
  target: number
  /** A wrong card may be played, and an opponent may call it out. */
  emji: boolean
  /** An opponent who kept back a card that was due may be told so. Only with `emji`. */
  sleepCard: boolean
  /** A bidding side without a trick loses the match at once. */
  teisEndsMatch: boolean
  allowSans: boolean
  allowTout: boolean
  /** With open bidding, an opponent may double the highest call. */
  allowDouble: boolean
}

export type BidAction = Call | 'pass' | 'double' | 'take'

export interface MariassBidding {
  /** The seat to bid. */
  turn: Seat
  round: 1 | 2
  calls: readonly {seat: Seat; action: BidAction; round: 1 | 2}[]
  high: {seat: Seat; call: Call} | null
  /** Passes since the last call. */
  passes: number
}

export interface MariassContract {
  call: Call
  bidder: Seat
  doubled: boolean
  doubledBy: Seat | null
}

export interface MariassTrick {
  leader: Seat
  plays: readonly MariassPlay[]
  winner: Seat
  /** Raw points, with those of the last trick. */
  points: number
}

/** A wrong card that was played. */
interface MariassViolation extends MariassPlay {
  /** The trick's index. */
  trick: number
  /** The cards that the rules allowed. */
  withheld: readonly Card[]
}

export interface MariassSleep {
  by: Seat
  card: Card
  valid: boolean
  outcome: 'pending' | 'held' | 'broken' | 'invalid'
}

export interface MariassEmji {
  by: Seat
  accused: Seat
  card: Card
  correct: boolean
}

export type HandEnd = 'played' | 'emji' | 'sleep'

export interface MariassHandResult {
  no: number
  dealer: Seat
  contract: MariassContract
  /** Raw points taken. */
  raw: ByTeam<number>
  tricksWon: ByTeam<number>
  /** Match points given. */
  points: ByTeam<number>
  /** The hand went the bidding team's way. */
  made: boolean
  /** The bidding team took every trick. */
  capot: boolean
  /** The bidding team took no trick. */
  teis: boolean
  end: HandEnd
  emji: MariassEmji | null
  sleep: MariassSleep | null
  lastTrickTeam: Team | null
}

/** What everyone at the table sees of a hand. */
export interface OpenHand {
  no: number
  dealer: Seat
  /** The card turned up; it stays named after the bidder has taken it. */
  turned: Card | null
  bidding: MariassBidding
  contract: MariassContract | null
  /** Everyone has eight cards. */
  fullDeal: boolean
  leader: Seat
  /** The seat to play. */
  turn: Seat
  trick: readonly MariassPlay[]
  tricks: readonly MariassTrick[]
  sleep: MariassSleep | null
  emji: MariassEmji | null
  result: MariassHandResult | null
}

export interface MariassHand extends OpenHand {
  hands: readonly (readonly Card[])[]
  stock: readonly Card[]
  violations: readonly MariassViolation[]
}

/** What everyone at the table sees of a match. */
export interface OpenMatch {
  rules: MariassRules
  phase: 'bidding' | 'playing' | 'review' | 'handOver' | 'matchOver'
  scores: ByTeam<number>
  history: readonly MariassHandResult[]
  hand: OpenHand
  winner: Team | null
  endReason: 'target' | 'teis' | null
}

/** A match as the table's keeper has it. It holds every card: other players get a view of it. */
export interface MariassState extends OpenMatch {
  seed: number
  hand: MariassHand
  /** How often this hand was dealt again after all passed. */
  redeals: number
}

export type MariassAction =
  | {type: 'bid'; seat: Seat; action: BidAction}
  | {type: 'play'; seat: Seat; card: Card}
  | {type: 'emji'; seat: Seat; accused: Seat; card: Card}
  | {type: 'sleep'; seat: Seat; card: Card}
  | {type: 'settle'}
  | {type: 'next'}

export type MariassEvent =
  | {type: 'deal'; no: number; dealer: Seat; part: 1 | 2; turned: Card | null}
  | {type: 'bid'; seat: Seat; action: BidAction; round: 1 | 2}
  | {type: 'allPassed'; dealer: Seat}
  | {type: 'contract'; contract: MariassContract}
  | {type: 'play'; seat: Seat; card: Card; trick: number}
  | {type: 'trick'; winner: Seat; points: number; index: number}
  | {type: 'review'}
  | {type: 'emji'; call: MariassEmji}
  | {type: 'sleep'; call: MariassSleep}
  | {type: 'handOver'; result: MariassHandResult}
  | {type: 'matchOver'; winner: Team; reason: 'target' | 'teis'}

export interface MariassStep {
  state: MariassState
  events: MariassEvent[]
}
