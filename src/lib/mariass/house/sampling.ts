import {shuffled} from '@/lib/games/random'
import {type Card, DECK, type Suit, suitOf} from '../deck'
import {SEATS, type Seat} from '../seats'
import type {MariassContract} from '../types'
import type {MariassView} from '../view'
import {readTable} from './reading'

type Hands = readonly (readonly Card[])[]

const ATTEMPTS = 24
/** How often a suit that a seat called is taken to mean its jack, and its nine. */
const HINT_TRUST = 0.6

/** What has to be dealt to agree with what the table has shown. */
interface Unseen {
  /** The cards that may lie in any other hand. */
  pool: readonly Card[]
  /** The viewer's cards, and those known of the others. */
  hands: Hands
  /** How many cards each seat still takes. */
  needs: readonly number[]
  hints: readonly {seat: Seat; card: Card}[]
  voids: readonly ReadonlySet<Suit>[]
}

/** A possible deal of the unseen cards, or null. */
export function sampleHands(unseen: Unseen, random: () => number): Hands | null {
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    const hands = tryDeal(unseen, random)
    if (hands) return hands
  }
  return dealAnyhow(unseen, random)
}

export function unseenCards(view: MariassView): Unseen {
  const {me, hand} = view
  const {played, voids, known} = readTable(view)
  const {cards, counts, fullDeal, turned, bidding} = hand
  const placed = new Set([...cards, ...played, ...known.flat()])
  if (turned && !fullDeal) placed.add(turned)
  const pool = DECK.filter(card => !placed.has(card))
  const hints = bidding.calls.flatMap(({seat, action}) => {
    if (seat === me || !isSuit(action)) return []
    return ([`J${action}`, `9${action}`] as const)
      .filter(card => pool.includes(card))
      .map(card => ({seat, card}))
  })
  return {
    pool,
    hands: SEATS.map(seat => (seat === me ? cards : known[seat])),
    needs: SEATS.map(seat =>
      seat === me ? 0 : counts[seat] + (fullDeal ? 0 : 3) - known[seat].length,
    ),
    hints,
    voids,
  }
}

const isSuit = (action: string): action is Suit => action.length === 1

function tryDeal({pool, hands: start, needs: needed, hints, voids}: Unseen, random: () => number) {
  const order = shuffled(pool, random)
  const hands = start.map(cards => [...cards])
  const needs = [...needed]
  const hinted = new Set<Card>()
  const give = (seat: number, card: Card) => {
    hands[seat].push(card)
    needs[seat]--
  }
  for (const {seat, card} of hints) {
    const open = !hinted.has(card) && needs[seat] > 0 && !voids[seat].has(suitOf(card))
    if (!open || random() >= HINT_TRUST) continue
    give(seat, card)
    hinted.add(card)
  }

  let missing = sum(needs)
  let slack = order.length - hinted.size - missing
  for (const card of order) {
    if (missing === 0) break
    if (hinted.has(card)) continue
    const seat = takerOf(suitOf(card), needs, voids, random)
    if (seat !== null) {
      give(seat, card)
      missing--
    } else if (slack-- === 0) return null
  }
  return missing === 0 ? hands : null
}

/** A seat that may take a card of the suit, the likelier the more cards it needs. */
function takerOf(
  suit: Suit,
  needs: readonly number[],
  voids: readonly ReadonlySet<Suit>[],
  random: () => number,
): Seat | null {
  const takers = SEATS.filter(seat => needs[seat] > 0 && !voids[seat].has(suit))
  if (takers.length === 0) return null
  let left = random() * sum(takers.map(seat => needs[seat]))
  for (const seat of takers) {
    left -= needs[seat]
    if (left <= 0) return seat
  }
  return takers[0]
}

/** The last resort, when wrong cards have made the table contradict itself. */
function dealAnyhow({pool, hands, needs}: Unseen, random: () => number): Hands | null {
  const order = shuffled(pool, random)
  if (order.length < sum(needs)) return null
  return hands.map((cards, seat) => [...cards, ...order.splice(0, needs[seat])])
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, one) => total + one, 0)

/** The sampled first part of a deal with the second part that the contract would bring, or null. */
export function completeSample(
  {me, hand}: MariassView,
  sampled: Hands,
  {bidder}: MariassContract,
  random: () => number,
): Hands | null {
  const {turned} = hand
  const dealt = new Set(sampled.flat())
  const rest = shuffled(
    DECK.filter(card => !dealt.has(card) && card !== turned),
    random,
  )
  const hands = sampled.map(cards => [...cards])
  if (turned && bidder === me) hands[me].push(turned, ...rest.splice(0, 2))
  else hands[me].push(...rest.splice(0, 3))
  if (turned && bidder !== me) {
    rest.push(hands[bidder].pop()!)
    hands[bidder].push(turned)
  }
  for (const cards of hands) while (cards.length < 8 && rest.length > 0) cards.push(rest.pop()!)
  return hands.every(cards => cards.length === 8) ? hands : null
}

/** The unseen cards handed out in the deck's order, for when no sample is found. */
export function fallbackHands({me, hand}: MariassView): Hands {
  const {cards, counts, tricks, trick} = hand
  const seen = new Set([
    ...cards,
    ...[...tricks.map(({plays}) => plays), trick].flat().map(({card}) => card),
  ])
  const unseen = DECK.filter(card => !seen.has(card))
  return SEATS.map(seat => (seat === me ? cards : unseen.splice(0, counts[seat])))
}
