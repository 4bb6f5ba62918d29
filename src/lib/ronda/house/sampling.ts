import {dealSize} from '../deal'
import {rankIndex} from '../deck'
import type {Seat} from '../seats'
import type {RondaCall} from '../types'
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
  const left = [...hidden]
  const hands: number[][] = hand.counts.map(() => [])
  const give = (seat: Seat, rank: number) => {
    left[rank]--
    hands[seat].push(rank)
  }
  for (const rank of ranksOf(hand.cards)) give(me, rank)
  for (const call of hand.called?.calls ?? []) {
    if (call.seat === me) continue
    const equal = equalLeft(view, call)
    const rank = call.rank
      ? rankIndex(call.rank)
      : drawRank(left, one => left[one] >= equal, random)
    for (let given = 0; given < equal && left[rank] > 0; given++) give(call.seat, rank)
  }
  hands.forEach((held, seat) => {
    while (held.length < hand.counts[seat]) {
      give(
        seat,
        drawRank(left, rank => !held.includes(rank), random),
      )
    }
  })
  return hands
}

/** How many of the called cards the seat has still, at the least. */
function equalLeft({rules, hand}: RondaView, {seat, kind}: RondaCall): number {
  const played = dealSize(rules, hand.deal) - hand.counts[seat]
  return Math.max(0, (kind === 'tringa' ? 3 : 2) - played)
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
