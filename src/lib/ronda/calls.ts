import {type Card, RANKS, rankIndex, rankOf} from './deck'
import {bySide, type Players, type Seat, seatsOf, sideOf} from './seats'
import type {RondaCall, RondaCallsResult} from './types'

const CALLS = {
  2: {kind: 'ronda', count: 1, points: 1},
  3: {kind: 'tringa', count: 1, points: 5},
  4: {kind: 'ronda', count: 2, points: 2},
} as const

/** The equal cards of one hand. */
export const callsFor = (hand: readonly Card[], seat: Seat): RondaCall[] =>
  RANKS.flatMap(rank => {
    const held = hand.filter(card => rankOf(card) === rank).length
    return held in CALLS ? [{seat, rank, ...CALLS[held as keyof typeof CALLS]}] : []
  })

/** Three of a rank beat four, four beat two, and among equals the higher rank wins. */
export function callStrength({kind, rank, count}: RondaCall, acesHigh: boolean): number {
  const order = acesHigh && rank === 1 ? RANKS.length : rankIndex(rank ?? 0)
  return (kind === 'tringa' ? 2 : count - 1) * (RANKS.length + 1) + order
}

/** Who gets the points of a batch's calls: the strongest takes them all. */
export function resolveCalls(
  hands: readonly (readonly Card[])[],
  players: Players,
  acesHigh: boolean,
  deal: number,
): RondaCallsResult | null {
  const calls = hands.flatMap(callsFor)
  if (calls.length === 0) return null
  const strengths = calls.map(call => callStrength(call, acesHigh))
  const top = Math.max(...strengths)
  const best = seatsOf(players).filter(seat =>
    calls.some((call, at) => call.seat === seat && strengths[at] === top),
  )
  const pot = calls.reduce((sum, {points}) => sum + points, 0)
  const sides = best.map(seat => sideOf(seat, players))
  const alone = new Set(sides).size === 1
  const awards = bySide(players, side => {
    const shares = sides.filter(one => one === side).length
    if (alone) return shares > 0 ? pot : 0
    return shares * Math.floor(pot / best.length)
  })
  return {deal, calls, best, awards, contested: new Set(calls.map(({seat}) => seat)).size > 1}
}
