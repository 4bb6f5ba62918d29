import {
  type Card,
  DECK,
  PLAIN_VALUE,
  plainPower,
  rankOf,
  type Suit,
  suitOf,
  TRUMP_VALUE,
  trumpPower,
} from './deck'
import {partnerOf, type Seat} from './seats'

/** What is trump: one suit, none ("sans") or all ("tout"). */
export type Call = Suit | 'sans' | 'tout'

export interface MariassPlay {
  seat: Seat
  card: Card
}

export interface TrickRules {
  /** A seat out of the led suit need not trump a trick that its partner is winning. */
  partnerMasterFree: boolean
  /** A seat out of the led suit must trump even when it can't beat the trump that lies there. */
  underTrump: boolean
}

/** From the lowest call to the highest. */
export const CALLS: readonly Call[] = ['C', 'D', 'H', 'S', 'sans', 'tout']
export const LAST_TRICK = 10

export const isSuitCall = (call: Call): call is Suit => call.length === 1
export const callRank = (call: Call) => CALLS.indexOf(call)

export const isTrump = (card: Card, call: Call) => call === 'tout' || call === suitOf(card)
export const cardValue = (card: Card, call: Call) =>
  (isTrump(card, call) ? TRUMP_VALUE : PLAIN_VALUE)[rankOf(card)]

/**
 * Orders the cards of a trick by what was led. A sleeping card has lost its strength: it is the
 * weakest of its suit, and as a trump it beats no other suit.
 */
export function power(card: Card, call: Call, led: Suit, sleeping: Card | null = null): number {
  const follows = suitOf(card) === led
  if (card === sleeping) return follows ? 0 : -1
  if (suitOf(card) === call) return 9 + trumpPower(rankOf(card))
  if (!follows) return -1
  return 1 + (call === 'tout' ? trumpPower : plainPower)(rankOf(card))
}

/** Who wins the trick, or wins it so far. */
export function trickWinner(
  plays: readonly MariassPlay[],
  call: Call,
  sleeping: Card | null = null,
): MariassPlay {
  const led = suitOf(plays[0].card)
  let winner = plays[0]
  let highest = power(winner.card, call, led, sleeping)
  for (let i = 1; i < plays.length; i++) {
    const reached = power(plays[i].card, call, led, sleeping)
    if (reached > highest) {
      winner = plays[i]
      highest = reached
    }
  }
  return winner
}

export const trickPoints = (plays: readonly MariassPlay[], call: Call) =>
  plays.reduce((sum, {card}) => sum + cardValue(card, call), 0)

/** The cards that the seat may play into the trick so far. */
export function legalCards(
  cards: readonly Card[],
  trick: readonly MariassPlay[],
  call: Call,
  seat: Seat,
  rules: TrickRules,
  sleeping: Card | null = null,
): readonly Card[] {
  if (trick.length === 0) return cards
  const led = suitOf(trick[0].card)
  const winning = trickWinner(trick, call, sleeping)
  const toBeat = power(winning.card, call, led, sleeping)
  const higher = (some: readonly Card[]) =>
    some.filter(card => power(card, call, led, sleeping) > toBeat)

  const following = cards.filter(card => suitOf(card) === led)
  if (following.length > 0) {
    if (!isTrump(trick[0].card, call)) return following
    return firstFilled(higher(following), following)
  }
  if (!isSuitCall(call)) return cards
  if (rules.partnerMasterFree && winning.seat === partnerOf(seat)) return cards
  const trumps = cards.filter(card => suitOf(card) === call)
  if (!isTrump(winning.card, call)) return firstFilled(trumps, cards)
  return firstFilled(higher(trumps), rules.underTrump ? trumps : [], cards)
}

const firstFilled = (...lists: (readonly Card[])[]) => lists.find(list => list.length > 0) ?? []

const TOTALS = Object.fromEntries(
  CALLS.map(call => [call, DECK.reduce((sum, card) => sum + cardValue(card, call), LAST_TRICK)]),
) as Record<Call, number>

/** The raw points of a whole hand, both teams together. */
export const handTotal = (call: Call) => TOTALS[call]
/** The raw points that make a contract: more than half. */
export const threshold = (call: Call) => Math.floor(handTotal(call) / 2) + 1
/** Raw points as match points. */
export const round10 = (points: number) => Math.round(points / 10)
