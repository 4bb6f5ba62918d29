import type {Card, Rank} from './deck'
import type {Players, Seat, Side} from './seats'

export interface RondaRules {
  players: Players
  /** Four cards lie open on the table before the first play of a hand. */
  deal: 'table'
  /** The points that end the match. */
  target: number
  /** Who loses a card to its equal may steal the catch back with a third. */
  chain: boolean
  /** Aces rank highest when calls are compared. */
  acesHigh: boolean
  /** The dealer answers for the last card of a hand. */
  dealerDuty: boolean
}

/** Equal cards in a freshly dealt hand. */
export interface RondaCall {
  seat: Seat
  kind: 'ronda' | 'tringa'
  /** Null in the view of a seat that may not know it. */
  rank: Rank | null
  /** 2 for all four cards of a rank, else 1. */
  count: 1 | 2
  points: number
}

/** The calls of one batch of cards. */
export interface RondaCallsResult {
  /** The batch's number. */
  deal: number
  calls: readonly RondaCall[]
  /** The seats with the strongest call. */
  best: readonly Seat[]
  /** Points, by side. */
  awards: readonly number[]
  /** More than one seat holds a call. */
  contested: boolean
}

/** 1 takes the card that was just laid, 2 steals that catch back, 3 steals it once more. */
export type DarbaLevel = 0 | 1 | 2 | 3

export interface RondaCapture {
  taken: readonly Card[]
  /** Cards taken out of another side's pile. */
  stolen: readonly Card[]
  /** That side. */
  from: Side | null
  darba: DarbaLevel
  /** It cleared the table. */
  missa: boolean
}

/** A catch that the next card may steal. */
export interface DarbaChain {
  rank: Rank
  level: 1 | 2
  /** Who made the catch. */
  seat: Seat
  cards: readonly Card[]
}

export interface LastPlay {
  seat: Seat
  card: Card
  captured: boolean
}

export interface RondaHandResult {
  no: number
  dealer: Seat
  /** Cards taken, by side; so are all the lists below. */
  cards: readonly number[]
  /** Points for the cards beyond a side's share. */
  count: readonly number[]
  /** Points earned before the cards were counted. */
  bonus: readonly number[]
  points: readonly number[]
  darbas: readonly number[]
  missas: readonly number[]
  calls: readonly number[]
  /** The table's last cards, which went to the last seat that took any. */
  lastTake: {seat: Seat; cards: readonly Card[]} | null
  end: 'counted' | 'target'
}

/** What everyone at the table sees of a hand. */
export interface OpenHand {
  no: number
  dealer: Seat
  /** Batches dealt so far, and those that the hand will take. */
  deal: number
  deals: number
  table: readonly Card[]
  /** Cards taken, by side. */
  piles: readonly (readonly Card[])[]
  /** The seat to play. */
  turn: Seat
  /** The last card played in this batch. */
  last: LastPlay | null
  chain: DarbaChain | null
  lastCapturer: Seat | null
  /** Points earned in this hand, by side. */
  points: readonly number[]
  /** The calls of the newest batch. */
  called: RondaCallsResult | null
  result: RondaHandResult | null
}

export interface RondaHand extends OpenHand {
  /** By seat. */
  hands: readonly (readonly Card[])[]
  /** The next card to deal comes first. */
  stock: readonly Card[]
  /** Catches of the card just laid, tables cleared, and points for calls: by side. */
  darbas: readonly number[]
  missas: readonly number[]
  calls: readonly number[]
}

/** What everyone at the table sees of a match. */
export interface OpenMatch {
  rules: RondaRules
  phase: 'playing' | 'dealing' | 'counting' | 'handOver' | 'matchOver'
  /** By side. */
  scores: readonly number[]
  history: readonly RondaHandResult[]
  hand: OpenHand
  winner: Side | null
}

/** A match as the table's keeper has it. It holds every card: other players get a view of it. */
export interface RondaState extends OpenMatch {
  seed: number
  hand: RondaHand
}

export type RondaAction =
  {type: 'play'; seat: Seat; card: Card} | {type: 'deal'} | {type: 'count'} | {type: 'next'}

export type ScoreReason = 'calls' | 'darba' | 'missa' | 'duty' | 'count'
export type DutyOutcome = 'ace' | 'king' | 'plain' | 'miss'

export interface RondaPlay {
  seat: Seat
  card: Card
  capture: RondaCapture | null
  points: number
}

export type RondaEvent =
  | {type: 'deal'; no: number; deal: number; dealer: Seat; size: number; table: readonly Card[]}
  | {type: 'calls'; result: RondaCallsResult}
  | {type: 'score'; side: Side; points: number; reason: ScoreReason}
  | {type: 'play'; play: RondaPlay; before: readonly Card[]; lastOfDeal: boolean}
  | {type: 'duty'; seat: Seat; card: Card; outcome: DutyOutcome}
  | {type: 'lastTake'; seat: Seat; cards: readonly Card[]}
  | {type: 'handOver'; result: RondaHandResult}
  | {type: 'matchOver'; winner: Side}

export interface RondaStep {
  state: RondaState
  events: readonly RondaEvent[]
}
