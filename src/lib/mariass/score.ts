/*
 * Works out what a hand is worth once it has ended, in full or early. Raw points and tricks are
 * added up by team, then turned into match points, and the result keeps both beside copies of the
 * contract and the claims. The hand must have a contract.
 */
import {byTeam, otherTeam, type Team, teamOf} from './seats'
import {handTotal, round10, threshold} from './tricks'
import type {HandEnd, MariassHand, MariassHandResult, OpenHand} from './types'

/** What a bidding side that takes every trick, or none, adds to the hand. */
const CAPOT = 9

interface Award {
  points: readonly [number, number]
  made: boolean
  capot?: boolean
  teis?: boolean
}

export function scoreHand(hand: MariassHand, end: HandEnd): MariassHandResult {
  const {no, dealer, tricks, emji, sleep} = hand
  const contract = {...hand.contract!}
  const {raw, tricksWon} = takings(hand)
  const last = tricks[7]
  // The award is spread after the two false defaults, so they hold unless it reports a capot or
  // teis.
  return {
    no,
    dealer,
    contract,
    raw,
    tricksWon,
    capot: false,
    teis: false,
    ...award(hand, end),
    end,
    emji: emji && {...emji},
    sleep: sleep && {...sleep},
    lastTrickTeam: last ? teamOf(last.winner) : null,
  }
}

/** What each team has taken in the finished tricks. */
export function takings({tricks}: OpenHand) {
  const raw: [number, number] = [0, 0]
  const tricksWon: [number, number] = [0, 0]
  for (const {winner, points} of tricks) {
    raw[teamOf(winner)] += points
    tricksWon[teamOf(winner)]++
  }
  return {raw, tricksWon}
}

/**
 * The first case that fits decides. Early ends come before the trick counts, since a side may have
 * no trick yet when a hand is cut short. If `handTotal` were 162, `whole` would be 16, a capot 25,
 * or 50 doubled, and the threshold 82.
 */
function award(hand: MariassHand, end: HandEnd): Award {
  const {emji, sleep} = hand
  const {call, bidder, doubled} = hand.contract!
  const {raw, tricksWon} = takings(hand)
  const bidding = teamOf(bidder)
  const defending = otherTeam(bidding)
  const whole = round10(handTotal(call))
  const times = doubled ? 2 : 1
  const all = (team: Team, points: number) => ({
    points: byTeam(team, points * times, 0),
    made: team === bidding,
  })

  if (end === 'emji' && emji) return all(teamOf(emji.correct ? emji.by : emji.accused), whole)
  if (end === 'sleep' && sleep && sleep.outcome !== 'held') {
    return all(otherTeam(teamOf(sleep.by)), whole)
  }
  if (tricksWon[bidding] === 8) return {...all(bidding, whole + CAPOT), capot: true}
  if (tricksWon[bidding] === 0) return {...all(defending, whole + CAPOT), teis: true}
  if (raw[bidding] < threshold(call)) return all(defending, whole)
  if (doubled) return all(bidding, whole)
  // Only here can both sides score: 100 and 62 raw points give 10 and 6.
  return {points: [round10(raw[0]), round10(raw[1])], made: true}
}
