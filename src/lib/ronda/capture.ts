import {type Card, nextRank, type Rank, rankOf} from './deck'
import {type Players, previousSeat, type Seat, sideOf} from './seats'
import type {DarbaChain, DarbaLevel, LastPlay, RondaCapture} from './types'

/** By level. */
export const DARBA_POINTS = [0, 1, 5, 10] as const

export interface PlayContext {
  players: Players
  table: readonly Card[]
  last: LastPlay | null
  chain: DarbaChain | null
  /** A catch may be stolen. */
  chainRule: boolean
  /** It is the hand's last card. */
  final: boolean
}

export interface PlayResolution {
  capture: RondaCapture | null
  points: number
  table: readonly Card[]
  /** What the next card may steal. */
  chain: DarbaChain | null
}

/** What one card does to the table. */
export function resolvePlay(context: PlayContext, seat: Seat, card: Card): PlayResolution {
  const {players, table, last, chain, chainRule, final} = context
  const rank = rankOf(card)
  const before = previousSeat(seat, players)
  if (chainRule && chain?.rank === rank && chain.seat === before) {
    return steal(context, chain, seat, card)
  }
  const taken = runFrom(rank, table)
  if (taken.length === 0) return {capture: null, points: 0, table: [...table, card], chain: null}

  const left = table.filter(one => !taken.includes(one))
  const fresh = last?.seat === before && !last.captured && last.card === taken[0]
  const darba = fresh ? 1 : 0
  const missa = left.length === 0 && !final
  return {
    capture: {taken, stolen: [], from: null, darba, missa},
    points: DARBA_POINTS[darba] + (missa ? 1 : 0),
    table: left,
    chain: fresh ? {rank, level: 1, seat, cards: [taken[0], card]} : null,
  }
}

function steal(
  {players, table}: PlayContext,
  {rank, level, seat: loser, cards}: DarbaChain,
  seat: Seat,
  card: Card,
): PlayResolution {
  const darba: DarbaLevel = level === 1 ? 2 : 3
  const from = sideOf(loser, players)
  return {
    capture: {taken: [], stolen: cards, from, darba, missa: false},
    points: DARBA_POINTS[darba],
    table,
    chain: darba === 2 ? {rank, level: darba, seat, cards: [...cards, card]} : null,
  }
}

/** The table's card of the rank, and those that follow it without a gap. */
function runFrom(first: Rank, table: readonly Card[]): Card[] {
  const run: Card[] = []
  for (let rank: Rank | null = first; rank; rank = nextRank(rank)) {
    const card = table.find(one => rankOf(one) === rank)
    if (!card) break
    run.push(card)
  }
  return run
}
