import type {Card} from '../deck'
import {type Seat, sideOf} from '../seats'
import type {RondaView} from '../view'
import type {RondaHouseOptions} from './levels'
import {policy} from './policy'
import {sampleHands} from './sampling'
import {hiddenRanks, outcomeOf, putDown, ranksOf, type ThinTable, thinTable} from './table'

/** The deals that an expert looks at. */
const SAMPLES = 80
/** How often a beginner plays any card. */
const CARELESS = 0.25

/** A card of the viewer's hand. */
export function chooseCard(
  view: RondaView,
  {level, random = Math.random}: RondaHouseOptions,
): Card {
  const {cards} = view.hand
  if (cards.length === 1) return cards[0]
  const hidden = hiddenRanks(view.hand)
  const deal = () => sampleHands(view, hidden, random)
  const table = thinTable(view, hidden, deal())
  const choose = {
    easy: () => greedy(table, random),
    normal: () => policy(table),
    expert: () => bestOnAverage(table, deal),
  }[level]
  return cards[ranksOf(cards).indexOf(choose())]
}

/** Takes what brings most now, and never asks what the next player makes of it. */
function greedy(table: ThinTable, random: () => number): number {
  const hand = table.hands[table.turn]
  if (random() < CARELESS) return hand[Math.floor(random() * hand.length)]
  return bestOf(hand, rank => outcomeOf(table, rank).gain)
}

/** Plays the batch to its end from many possible deals. */
function bestOnAverage(table: ThinTable, deal: () => number[][]): number {
  const {turn: me, hands} = table
  const deals = Array.from({length: SAMPLES}, () => ({...table, hands: deal()}))
  return bestOf(hands[me], rank =>
    deals.reduce((sum, dealt) => sum + playOut(putDown(dealt, rank), me), 0),
  )
}

/** What the seat is ahead by after the batch, when the others play soundly. */
function playOut(table: ThinTable, me: Seat): number {
  if (table.left === 0) return lead(table, me)
  if (table.turn !== me) return playOut(putDown(table, policy(table)), me)
  return Math.max(...table.hands[me].map(rank => playOut(putDown(table, rank), me)))
}

function lead({gains, players}: ThinTable, me: Seat): number {
  const own = gains[sideOf(me, players)]
  const others = gains.reduce((sum, gain) => sum + gain, -own)
  return own - others / (gains.length - 1)
}

function bestOf(ranks: readonly number[], value: (rank: number) => number): number {
  const values = ranks.map(value)
  return ranks[values.indexOf(Math.max(...values))]
}
