import {DARBA_POINTS} from '../capture'
import {type Card, RANKS, rankIndex, rankOf} from '../deck'
import {bySide, nextSeat, type Players, previousSeat, type Seat, sideOf} from '../seats'
import type {RondaView} from '../view'

/**
 * A batch on its way to its last card, as thin as the rules allow: suits never matter, so a card is
 * its rank's index, and the open table, which holds no rank twice, is a set of bits.
 */
export interface ThinTable {
  players: Players
  /** A catch may be stolen. */
  chainRule: boolean
  /** No cards are left to deal. */
  lastBatch: boolean
  open: number
  /** Ranks held, by seat. */
  hands: readonly (readonly number[])[]
  turn: Seat
  /** Cards in all hands. */
  left: number
  /** The rank that was just laid, or -1. */
  laid: number
  catch: Catch | null
  lastCapturer: Seat | null
  /** Cards of each rank that don't lie open. */
  hidden: readonly number[]
  /** What each side has gained, in points; a card taken counts as `CARD`. */
  gains: readonly number[]
}

/** What the next card may steal. */
interface Catch {
  rank: number
  level: 1 | 2
  cards: number
}

export interface Outcome {
  open: number
  laid: number
  catch: Catch | null
  captured: boolean
  /** For the side that plays. */
  gain: number
  /** For the side before it. */
  loss: number
}

/** Each card beyond a side's share is a point, and each card taken is one less for the others. */
export const CARD = 0.5

/** What a card of the rank does to the table: the same rules as `resolvePlay`. */
export function outcomeOf(table: ThinTable, rank: number): Outcome {
  const {open, laid, left, lastBatch} = table
  const stolen = table.chainRule && table.catch?.rank === rank ? table.catch : null
  if (stolen) {
    const {level, cards} = stolen
    return {
      open,
      laid: -1,
      catch: level === 1 ? {rank, level: 2, cards: cards + 1} : null,
      captured: true,
      gain: DARBA_POINTS[level + 1] + CARD * (cards + 1),
      loss: CARD * cards,
    }
  }
  const run = runFrom(rank, open)
  if (run === 0) {
    return {open: open | (1 << rank), laid: rank, catch: null, captured: false, gain: 0, loss: 0}
  }
  const darba = laid === rank
  const rest = open & ~(((1 << run) - 1) << rank)
  const missa = rest === 0 && !(lastBatch && left === 1)
  return {
    open: rest,
    laid: -1,
    catch: darba ? {rank, level: 1, cards: 2} : null,
    captured: true,
    gain: CARD * (run + 1) + (darba ? 1 : 0) + (missa ? 1 : 0),
    loss: 0,
  }
}

/** How many ranks lie open from this one on, without a gap. */
export function runFrom(rank: number, open: number): number {
  let end = rank
  while (open & (1 << end)) end++
  return end - rank
}

/** The table after the seat in turn has played the rank. */
export function putDown(table: ThinTable, rank: number): ThinTable {
  const {players, turn, left, lastBatch, hidden} = table
  const outcome = outcomeOf(table, rank)
  const lastCapturer = outcome.captured ? turn : table.lastCapturer
  const gains = [...table.gains]
  gains[sideOf(turn, players)] += outcome.gain
  gains[sideOf(previousSeat(turn, players), players)] -= outcome.loss
  if (lastBatch && left === 1 && lastCapturer !== null) {
    gains[sideOf(lastCapturer, players)] += CARD * sizeOf(outcome.open)
  }
  const hands = [...table.hands]
  const at = hands[turn].indexOf(rank)
  hands[turn] = hands[turn].filter((_, place) => place !== at)
  return {
    ...table,
    open: outcome.open,
    laid: outcome.laid,
    catch: outcome.catch,
    hands,
    turn: nextSeat(turn, players),
    left: left - 1,
    lastCapturer,
    hidden: hidden.map((count, other) => (other === rank ? count - 1 : count)),
    gains,
  }
}

function sizeOf(open: number): number {
  let size = 0
  for (let rest = open; rest; rest &= rest - 1) size++
  return size
}

export const ranksOf = (cards: readonly Card[]) => cards.map(card => rankIndex(rankOf(card)))

/** How many cards of each rank don't lie open. */
export function hiddenRanks({table, piles}: RondaView['hand']): number[] {
  const hidden = RANKS.map(() => 4)
  for (const rank of ranksOf([...table, ...piles.flat()])) hidden[rank]--
  return hidden
}

/** The moment of the view, with these ranks in the hands. */
export function thinTable(
  {me, rules, hand}: RondaView,
  hidden: readonly number[],
  hands: ThinTable['hands'],
): ThinTable {
  const {table, last, chain, stock, counts, lastCapturer} = hand
  return {
    players: rules.players,
    chainRule: rules.chain,
    lastBatch: stock === 0,
    open: ranksOf(table).reduce((set, rank) => set | (1 << rank), 0),
    hands,
    turn: me,
    left: counts.reduce((sum, count) => sum + count, 0),
    laid: last && !last.captured ? rankIndex(rankOf(last.card)) : -1,
    catch: chain && {rank: rankIndex(chain.rank), level: chain.level, cards: chain.cards.length},
    lastCapturer,
    hidden,
    gains: bySide(rules.players, () => 0),
  }
}
