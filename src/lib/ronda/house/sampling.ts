import {dealSize} from '../deal'
import {rankIndex} from '../deck'
import type {Seat} from '../seats'
import type {RondaView} from '../view'
import {ranksOf} from './table'

/**
 * Ranks that the hands may hold, as far as the calls of the batch tell. The viewer's own are known.
 * `hidden` counts the cards of each rank that don't lie open.
 */
export function sampleHands(
  view: RondaView,
  hidden: readonly number[],
  random: () => number,
): number[][] {
  const {me, hand} = view
  const own = ranksOf(hand.cards)
  const left = [...hidden]
  for (const rank of own) left[rank]--
  return hand.counts.map((count, seat) =>
    seat === me ? own : sampleHand(view, seat, count, left, random),
  )
}

/** Takes the cards out of those that are left. */
function sampleHand(
  {rules, hand}: RondaView,
  seat: Seat,
  count: number,
  left: number[],
  random: () => number,
): number[] {
  const held: number[] = []
  const take = (rank: number) => {
    left[rank]--
    held.push(rank)
  }
  const call = hand.called?.calls.find(one => one.seat === seat)
  if (call) {
    const played = dealSize(rules, hand.deal) - count
    const equal = Math.max(0, (call.kind === 'tringa' ? 3 : 2) - played)
    const rank = call.rank
      ? rankIndex(call.rank)
      : drawRank(left, one => left[one] >= equal, random)
    while (held.length < equal && left[rank] > 0) take(rank)
  }
  while (held.length < count) take(drawRank(left, rank => !held.includes(rank), random))
  return held
}

/** The rank of a card drawn from those that are left: a fitting one, if there is any. */
function drawRank(
  left: readonly number[],
  fits: (rank: number) => boolean,
  random: () => number,
): number {
  const fitting = left.map((cards, rank) => (fits(rank) ? cards : 0))
  const cards = fitting.some(count => count > 0) ? fitting : left
  let place = Math.floor(random() * cards.reduce((sum, count) => sum + count, 0))
  let rank = 0
  for (; place >= cards[rank]; rank++) place -= cards[rank]
  return rank
}
