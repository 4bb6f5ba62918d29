import {type Card, DECK, SUITS, suitOf} from '../deck'
import {type Call, cardValue, isSuitCall, isTrump, power} from '../tricks'

/**
 * Cards as bits: eight for each suit, the stronger card of a suit the higher bit. A house player
 * plays thousands of tricks for one choice, and the phone interprets every step of them.
 */
export type Cards = number

/** The deck as one call ranks it. */
export interface Ranking {
  call: Call
  bits: Readonly<Record<Card, Cards>>
  /** Card points, by the place of the bit. */
  values: readonly number[]
  /** The trump suit, or none. */
  trumps: Cards
  /** The card that has lost its strength, or none. */
  asleep: Cards
  /** Each card, the one that costs the least to give away first. */
  cheapest: readonly Cards[]
  /** Each card, the one that brings the most points first, and trumps kept for later. */
  richest: readonly Cards[]
}

const rankings = new Map<string, Ranking>()

export function rankingOf(call: Call, sleeping: Card | null): Ranking {
  const key = `${call} ${sleeping}`
  if (!rankings.has(key)) rankings.set(key, rank(call, sleeping))
  return rankings.get(key)!
}

function rank(call: Call, sleeping: Card | null): Ranking {
  const order = SUITS.flatMap(suit =>
    DECK.filter(card => suitOf(card) === suit).sort(
      (a, b) => power(a, call, suit, sleeping) - power(b, call, suit, sleeping),
    ),
  )
  const bits = Object.fromEntries(order.map((card, place) => [card, 1 << place]))
  const sorted = (worth: (card: Card) => number) =>
    [...order].sort((a, b) => worth(a) - worth(b)).map(card => bits[card])
  const trump = (card: Card) => isSuitCall(call) && isTrump(card, call)
  return {
    call,
    bits: bits as Record<Card, Cards>,
    values: order.map(card => cardValue(card, call)),
    trumps: order.filter(trump).reduce((set, card) => set | bits[card], 0),
    asleep: sleeping ? bits[sleeping] : 0,
    cheapest: sorted(
      card => 4 * cardValue(card, call) + (trump(card) ? 30 : 0) + power(card, call, suitOf(card)),
    ),
    richest: sorted(card => (trump(card) ? 25 : 0) - cardValue(card, call)),
  }
}

export const SUIT_SETS: readonly Cards[] = SUITS.map((_, at) => 255 << (8 * at))

const placeOf = (card: Cards) => 31 - Math.clz32(card)

export const pointsOf = (card: Cards, {values}: Ranking) => values[placeOf(card)]

/** All cards of the card's suit. */
export const suitOfBit = (card: Cards): Cards => 255 << (placeOf(card) & 24)

/** All stronger cards of the card's suit. */
export const above = (card: Cards): Cards => suitOfBit(card) & ~(card | (card - 1))

export function countOf(cards: Cards): number {
  let count = 0
  for (let rest = cards; rest !== 0; rest &= rest - 1) count++
  return count
}

/** The cards that pass the test. */
export function pick(cards: Cards, test: (card: Cards) => boolean): Cards {
  let picked = 0
  for (let rest = cards; rest !== 0; rest &= rest - 1) {
    const card = rest & -rest
    if (test(card)) picked |= card
  }
  return picked
}
