import {dealSize} from '../deal'
import {RANKS, rankIndex, rankOf} from '../deck'
import type {Seat} from '../seats'
import type {RondaView} from '../view'

/** Cards of each rank that may lie in any other hand or in the stock. */
export function unseenRanks({hand}: RondaView): number[] {
  const seen = [...hand.cards, ...hand.table, ...hand.piles.flat()].map(card =>
    rankIndex(rankOf(card)),
  )
  return RANKS.map((_, rank) => 4 - seen.filter(one => one === rank).length)
}

/** Ranks that the hands may hold, as far as the calls of the batch tell. The viewer's are known. */
export function sampleHands(view: RondaView, random: () => number): number[][] {
  const {me, hand} = view
  const left = unseenRanks(view)
  return hand.counts.map((count, seat) =>
    seat === me
      ? hand.cards.map(card => rankIndex(rankOf(card)))
      : sampleHand(view, seat, count, left, random),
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
  const played = dealSize(rules, hand.deal) - count
  if (call) {
    const equal = Math.max(0, (call.kind === 'tringa' ? 3 : 2) - played)
    const rank = call.rank
      ? rankIndex(call.rank)
      : drawRank(left, one => left[one] >= equal, random)
    while (held.length < equal && left[rank] > 0) take(rank)
  }
  while (held.length < count) {
    const rank = drawRank(left, one => !held.includes(one), random)
    take(rank)
  }
  return held
}

/** The rank of a card drawn from those that are left, if possible a fitting one. */
function drawRank(
  left: readonly number[],
  fits: (rank: number) => boolean,
  random: () => number,
): number {
  const open = left.map((cards, rank) => (fits(rank) ? cards : 0))
  const from = open.some(cards => cards > 0) ? open : left
  let place = random() * from.reduce((sum, cards) => sum + cards, 0)
  for (let rank = 0; rank < from.length; rank++) {
    place -= from[rank]
    if (place < 0) return rank
  }
  return from.findLastIndex(cards => cards > 0)
}
