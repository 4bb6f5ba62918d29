import {type Card, rankIndex, rankOf} from '../deck'
import {sideOf} from '../seats'
import {isMyTurn, type RondaView} from '../view'
import type {RondaHouseOptions} from './levels'
import {policy} from './policy'
import {sampleHands} from './sampling'
import {outcomeOf, putDown, type ThinTable, thinTable} from './table'

/** The deals that an expert looks at. */
const SAMPLES = 80
/** How often a beginner plays without a look at the table. */
const CARELESS = 0.25

/** A card of the viewer's hand. */
export function chooseCard(
  view: RondaView,
  {level, random = Math.random}: RondaHouseOptions,
): Card {
  const {cards} = view.hand
  if (cards.length === 1) return cards[0]
  const rank = rankFor(view, level, random)
  return cards.find(card => rankIndex(rankOf(card)) === rank) ?? cards[0]
}

function rankFor(view: RondaView, level: RondaHouseOptions['level'], random: () => number) {
  const {me, hand} = view
  const own = hand.cards.map(card => rankIndex(rankOf(card)))
  const table = thinTable(
    view,
    hand.counts.map((count, seat) => (seat === me ? own : Array(count).fill(0))),
  )
  if (level === 'normal') return policy(table)
  if (level === 'easy') {
    if (random() < CARELESS) return own[Math.floor(random() * own.length)]
    return bestOf(own, rank => outcomeOf(table, rank).gain)
  }
  const totals = new Map<number, number>()
  for (let sample = 0; sample < SAMPLES; sample++) {
    const dealt = {...table, hands: sampleHands(view, random)}
    for (const rank of new Set(own)) {
      totals.set(rank, (totals.get(rank) ?? 0) + playOut(putDown(dealt, rank), me))
    }
  }
  return bestOf(own, rank => totals.get(rank)!)
}

function playOut(table: ThinTable, me: number): number {
  if (table.left === 0) {
    const side = sideOf(me, table.players)
    const {gains} = table
    return gains.reduce((s, g, at) => (at === side ? s + g : s - g / (gains.length - 1)), 0)
  }
  if (table.turn === me) {
    let best = -Infinity
    for (const rank of new Set(table.hands[me]))
      best = Math.max(best, playOut(putDown(table, rank), me))
    return best
  }
  return playOut(putDown(table, policy(table)), me)
}

function bestOf(ranks: readonly number[], value: (rank: number) => number): number {
  let best = ranks[0]
  for (const rank of ranks) if (value(rank) > value(best)) best = rank
  return best
}
