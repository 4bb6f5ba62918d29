import {MS} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import {SEATS, type Seat} from '@/lib/mariass/seats'
import type {MariassEvent} from '@/lib/mariass/types'
import type {MariassView} from '@/lib/mariass/view'
import type {At, TableLayout} from './layout'

/** How the cards of a deal reach their players. */
export interface DealPlan {
  /** Another deal has another one. */
  key: string
  part: 1 | 2
  /** Where the dealer deals from. */
  from: At
  /** The place of each of the player's cards in the deal. */
  order: ReadonlyMap<Card, number>
  /** When the others' cards arrive, in milliseconds. */
  arrive: readonly (readonly number[])[]
}

interface Deal {
  dealer: Seat
  part: 1 | 2
  key: string
}

const FIRST = 5
const SECOND = 3

/** The cards go round one by one, from the seat after the dealer's. */
export function planDeal(
  {dealer, part, key}: Deal,
  {me, hand}: MariassView,
  layout: TableLayout,
): DealPlan {
  const each = part === 1 ? FIRST : SECOND
  const news = hand.cards.slice(-each)
  const turns = SEATS.map(seat => (seat - dealer + 3) % 4)
  const order = new Map(news.map((card, round) => [card, round * 4 + turns[me]]))
  const arrive = SEATS.map(seat =>
    Array.from({length: each}, (_, round) => (round * 4 + turns[seat]) * MS.dealStep + MS.dealCard),
  )
  return {key, part, from: layout.deck[dealer], order, arrive}
}

/** The deal that is still to be seen when a table first shows; null where the hand has gone on. */
export function firstDeal(
  {seq, list}: {seq: number; list: readonly MariassEvent[]},
  view: MariassView,
  layout: TableLayout,
): DealPlan | null {
  const last = list.findLast(event => event.type === 'deal')
  if (last?.type === 'deal') {
    return planDeal({dealer: last.dealer, part: last.part, key: `${seq}`}, view, layout)
  }
  const {phase, hand} = view
  const isFresh = phase === 'bidding' && !hand.bidding.calls.length && !hand.fullDeal
  return isFresh ? planDeal({dealer: hand.dealer, part: 1, key: 'open'}, view, layout) : null
}
