/*
 * Closes a hand: scores it, adds the points to the match and decides whether the match is over
 * too. The caller's events come first, then `handOver`, then `matchOver` if there is a winner.
 */
import {scoreHand} from './score'
import {otherTeam, type Team, teamOf} from './seats'
import type {HandEnd, MariassEvent, MariassHandResult, MariassState, MariassStep} from './types'

/** Scores the hand, and ends the match when it is decided. */
export function endHand(state: MariassState, end: HandEnd, before: MariassEvent[]): MariassStep {
  const result = scoreHand(state.hand, end)
  const scores = [state.scores[0] + result.points[0], state.scores[1] + result.points[1]] as const
  const over: MariassState = {
    ...state,
    phase: 'handOver',
    scores,
    history: [...state.history, result],
    hand: {...state.hand, result},
  }
  const events: MariassEvent[] = [...before, {type: 'handOver', result}]
  const decided = decision(over, result)
  if (!decided) return {state: over, events}
  const {winner, reason} = decided
  return {
    state: {...over, phase: 'matchOver', winner, endReason: reason},
    events: [...events, {type: 'matchOver', winner, reason}],
  }
}

function decision({rules, scores}: MariassState, {teis, contract}: MariassHandResult) {
  // This comes before the target, so a side can lose while ahead: at 90 to 25 the bidders still
  // lose.
  if (teis && rules.teisEndsMatch) {
    return {winner: otherTeam(teamOf(contract.bidder)), reason: 'teis'} as const
  }
  // Level scores decide nothing even above the target, so 105 to 105 leads to another hand.
  if (Math.max(...scores) < rules.target || scores[0] === scores[1]) return null
  return {winner: (scores[0] > scores[1] ? 0 : 1) as Team, reason: 'target'} as const
}
