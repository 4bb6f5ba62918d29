import type {Card} from '../deck'
import {sleepingCard} from '../open'
import {takings} from '../score'
import {next, otherTeam, type Seat, type Team, teamOf} from '../seats'
import {handTotal, LAST_TRICK, type MariassPlay, threshold} from '../tricks'
import type {MariassContract, MariassRules} from '../types'
import type {MariassView} from '../view'
import {beats, policy} from './policy'
import {type Cards, pointsOf, type Ranking, rankingOf, suitOfBit} from './ranking'

/** What a side that takes every trick, or leaves none, gains beside the hand. In raw points. */
const CAPOT = 90

/** One possible deal, on its way to the end of the hand. */
export interface PlayOutTable {
  contract: MariassContract
  rules: MariassRules
  ranking: Ranking
  /** By seat. */
  hands: Cards[]
  /** The cards still in the four hands. */
  out: Cards
  /** The trick in progress. */
  trick: OpenTrick
  turn: Seat
  /** Raw points taken, by team. */
  raw: [number, number]
  /** Tricks taken, by team. */
  won: [number, number]
  /** Tricks finished. */
  done: number
}

export interface OpenTrick {
  /** How many cards lie in it. */
  size: number
  /** All cards of the suit that was led. */
  led: Cards
  /** The card that wins so far, and who played it. */
  best: Cards
  winner: Seat
  points: number
}

const NO_TRICK: OpenTrick = {size: 0, led: 0, best: 0, winner: 0, points: 0}

/** The current moment of the hand, with these cards in the four hands. */
export function simFrom(
  {rules, hand}: MariassView,
  hands: readonly (readonly Card[])[],
  contract: MariassContract,
): PlayOutTable {
  const {raw, tricksWon} = takings(hand)
  const ranking = rankingOf(contract.call, sleepingCard(hand))
  const sets = hands.map(cards => cards.reduce((set, card) => set | ranking.bits[card], 0))
  const table: PlayOutTable = {
    contract,
    rules,
    ranking,
    hands: sets,
    out: sets.reduce((all, set) => all | set, 0),
    trick: NO_TRICK,
    turn: hand.leader,
    raw,
    won: tricksWon,
    done: hand.tricks.length,
  }
  for (const {card} of hand.trick) putDown(table, ranking.bits[card])
  return table
}

/** The table at the end of the hand, when everyone plays by the rule of thumb. */
export function playOut(start: PlayOutTable, forced?: MariassPlay): PlayOutTable {
  const table: PlayOutTable = {
    ...start,
    hands: [...start.hands],
    raw: [...start.raw],
    won: [...start.won],
  }
  if (forced?.seat === table.turn) putDown(table, table.ranking.bits[forced.card])
  while (table.done < 8) putDown(table, policy(table, table.turn))
  return table
}

/** Works on the table itself: nobody else holds one that is being played. */
function putDown(table: PlayOutTable, card: Cards) {
  const {turn: seat, trick, ranking} = table
  const wins = trick.size === 0 || beats(card, trick.best, ranking)
  const points = trick.points + pointsOf(card, ranking)
  table.hands[seat] &= ~card
  table.out &= ~card
  if (trick.size < 3) {
    table.trick = {
      size: trick.size + 1,
      led: trick.size === 0 ? suitOfBit(card) : trick.led,
      best: wins ? card : trick.best,
      winner: wins ? seat : trick.winner,
      points,
    }
    table.turn = next(seat)
    return
  }
  const winner = wins ? seat : trick.winner
  table.done++
  table.raw[teamOf(winner)] += points + (table.done === 8 ? LAST_TRICK : 0)
  table.won[teamOf(winner)]++
  table.trick = NO_TRICK
  table.turn = winner
}

/** The margin of a side at the end of a play-out, in raw points. */
export function outcome({contract, raw, won}: PlayOutTable, side: Team): number {
  const {call, doubled} = contract
  const bidding = teamOf(contract.bidder)
  const times = doubled ? 2 : 1
  const total = handTotal(call)
  let margin = raw[bidding] - raw[otherTeam(bidding)]
  if (won[bidding] === 8) margin = (total + CAPOT) * times
  else if (won[bidding] === 0) margin = -(total + CAPOT) * times
  else if (raw[bidding] < threshold(call)) margin = -total * times
  else if (doubled) margin = total * times
  return side === bidding ? margin : -margin
}
