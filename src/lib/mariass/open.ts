import {suitOf} from './deck'
import {isOpponent, type Seat, sameSide} from './seats'
import {CALLS, callRank, isSuitCall} from './tricks'
import type {BidAction, MariassContract, OpenHand, OpenMatch} from './types'

/** What the rules allow a seat, as far as everyone at the table can tell. */

export function legalBids({phase, rules, hand}: OpenMatch, seat: Seat): BidAction[] {
  const {turn, round, high} = hand.bidding
  if (phase !== 'bidding' || turn !== seat) return []
  const calls = CALLS.filter(
    call => (call !== 'sans' || rules.allowSans) && (call !== 'tout' || rules.allowTout),
  )
  if (rules.mode === 'turnike') {
    if (round === 1) return ['take', 'pass']
    return [...calls.filter(call => !hand.turned || call !== suitOf(hand.turned)), 'pass']
  }
  if (!high) return [...calls, 'pass']
  const higher = calls.filter(call => callRank(call) > callRank(high.call))
  const double = rules.allowDouble && isOpponent(high.seat, seat)
  return [...higher, 'pass', ...(double ? (['double'] as const) : [])]
}

/** Any seat may call at any moment, whoever is on turn. */
export function canCallEmji({rules, phase, hand}: OpenMatch): boolean {
  const open = phase === 'playing' || phase === 'review'
  const played = hand.tricks.length + hand.trick.length > 0
  return rules.emji && open && hand.contract !== null && hand.emji === null && played
}

export function canDeclareSleep({rules, phase, hand}: OpenMatch, seat: Seat): boolean {
  const open = rules.emji && rules.sleepCard && phase === 'playing' && !hand.sleep && !hand.emji
  return open && hand.tricks.length > 0 && sideHoldsEveryTrick(hand, seat)
}

export const sideHoldsEveryTrick = ({tricks}: OpenHand, seat: Seat) =>
  tricks.every(({winner}) => sameSide(winner, seat))

/** For screens that tell contracts apart; the app's own road is `isSuitCall`, on the call itself. */
export const isSuitContract = (contract: MariassContract | null) =>
  contract !== null && isSuitCall(contract.call)

/** The card that a valid claim has put to sleep for the rest of the hand. */
export const sleepingCard = ({sleep}: OpenHand) => (sleep?.valid ? sleep.card : null)
