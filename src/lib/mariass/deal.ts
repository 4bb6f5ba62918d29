import {draw, rng, shuffled} from '@/lib/games/random'
import {type Card, DECK} from './deck'
import {next, SEATS, type Seat} from './seats'
import type {MariassContract, MariassHand, MariassRules} from './types'

/** The seed of one deal: the next hand changes it, and so does dealing a hand again. */
export const handSeed = (seed: number, no: number, redeals: number) =>
  [seed, no, redeals].reduce((mixed, part) => draw(mixed ^ part)[0], 0)

export const freshDeck = (seed: number): Card[] => shuffled(DECK, rng(seed))

/** Five cards each, three and then two, from the seat after the dealer round to the dealer. */
export function dealHand(
  rules: MariassRules,
  seed: number,
  no: number,
  dealer: Seat,
  redeals: number,
): MariassHand {
  const order = freshDeck(handSeed(seed, no, redeals))
  const first = next(dealer)
  const hands = SEATS.map(seat => {
    const place = (seat - first + 4) % 4
    return [
      ...order.slice(3 * place, 3 * place + 3),
      ...order.slice(12 + 2 * place, 14 + 2 * place),
    ]
  })
  const turned = rules.mode === 'turnike' ? order[20] : null
  return {
    no,
    dealer,
    hands,
    stock: order.slice(turned ? 21 : 20),
    turned,
    bidding: {turn: first, round: 1, calls: [], high: null, passes: 0},
    contract: null,
    fullDeal: false,
    leader: first,
    turn: first,
    trick: [],
    tricks: [],
    violations: [],
    sleep: null,
    emji: null,
    result: null,
  }
}

/** Three more cards each. The bidder takes the turned card and two. */
export function completeDeal(hand: MariassHand, {bidder}: MariassContract): MariassHand {
  const {turned, dealer} = hand
  const stock = [...hand.stock]
  const hands = [...hand.hands]
  for (const place of [1, 2, 3, 4]) {
    const seat = next(dealer, place)
    const more = turned && seat === bidder ? [turned, ...stock.splice(0, 2)] : stock.splice(0, 3)
    hands[seat] = [...hands[seat], ...more]
  }
  return {...hand, hands, stock, fullDeal: true}
}
