import type {Card} from '@/lib/ronda/deck'
import {MS} from '@/lib/ronda/look'
import type {Seat} from '@/lib/ronda/seats'
import type {RondaEvent} from '@/lib/ronda/types'
import type {RondaView} from '@/lib/ronda/view'
import {handOrder} from './layout'

const NO_ORDER: ReadonlyMap<Card, number> = new Map()

/** The cards that this step deals, one after the other, and when each of them arrives. */
export function dealingOf(events: readonly RondaEvent[], {me, rules, hand}: RondaView) {
  const {players} = rules
  const cards = handOrder(hand.cards)
  const deal = events.find(event => event.type === 'deal')
  if (deal?.type !== 'deal') return {cards, order: NO_ORDER}
  const {dealer, size} = deal
  const nthOf = (seat: Seat, round: number) =>
    round * players + ((seat - dealer - 1 + players) % players)
  return {
    cards,
    dealer,
    /** Which of all the dealt cards each one of the near hand is. */
    order: new Map(cards.map((card, round) => [card, nthOf(me, round)])),
    /** In milliseconds, for the backs at a seat. */
    arriving: (seat: Seat) =>
      Array.from({length: size}, (_, round) => nthOf(seat, round) * MS.dealStep + MS.dealCard),
  }
}
