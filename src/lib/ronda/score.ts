import {bySide, type Side} from './seats'
import type {RondaHandResult, RondaState, RondaStep, ScoreReason} from './types'

/** A list by side with an amount added for one of them. */
export const addTo = (list: readonly number[], side: Side, amount: number) =>
  list.map((value, at) => (at === side ? value + amount : value))

export function addPoints(
  {state, events}: RondaStep,
  side: Side,
  points: number,
  reason: ScoreReason,
): RondaStep {
  if (points <= 0) return {state, events}
  const {scores, hand} = state
  return {
    state: {
      ...state,
      scores: addTo(scores, side, points),
      hand: {...hand, points: addTo(hand.points, side, points)},
    },
    events: [...events, {type: 'score', side, points, reason}],
  }
}

/** Ends the match once one side alone is ahead, at the target or beyond. */
export function checkWin({state, events}: RondaStep): RondaStep {
  const {scores, rules, phase, hand, history} = state
  const top = Math.max(...scores)
  const winner = scores.indexOf(top)
  if (phase === 'matchOver' || top < rules.target || scores.lastIndexOf(top) !== winner) {
    return {state, events}
  }
  const result = hand.result ?? partialResult(state)
  return {
    state: {
      ...state,
      phase: 'matchOver',
      winner,
      hand: {...hand, result},
      history: hand.result ? history : [...history, result],
    },
    events: [...events, {type: 'matchOver', winner}],
  }
}

/** The result of a hand that the match's end cut short. */
function partialResult({hand, rules}: RondaState): RondaHandResult {
  const {no, dealer, piles, points, darbas, missas, calls} = hand
  return {
    no,
    dealer,
    cards: piles.map(({length}) => length),
    count: bySide(rules.players, () => 0),
    bonus: points,
    points,
    darbas,
    missas,
    calls,
    lastTake: null,
    end: 'target',
  }
}
