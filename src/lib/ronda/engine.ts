import {anySeed} from '@/lib/games/random'
import {RuleError} from './errors'
import {countHand, dealMore, startHand} from './hand'
import {playCard} from './play'
import {bySide, nextSeat, type Seat} from './seats'
import type {RondaAction, RondaRules, RondaState, RondaStep} from './types'

export const DEFAULT_RULES: Readonly<RondaRules> = {
  players: 2,
  deal: 'table',
  target: 41,
  chain: true,
  acesHigh: false,
  dealerDuty: false,
}

/** Unless a dealer is named, seat 0 plays first. */
export function newMatch(
  partial: Partial<RondaRules> = {},
  seed = anySeed(),
  dealer?: Seat,
): RondaStep {
  const rules = {...DEFAULT_RULES, ...partial}
  const {players} = rules
  const scores = bySide(players, () => 0)
  const match = {rules, seed, phase: 'playing', scores, history: [], winner: null} as const
  return startHand(match, 1, dealer ?? players - 1)
}

/** The match after one action, and what happened. Fails with a `RuleError` when it is refused. */
export function apply(state: RondaState, action: RondaAction): RondaStep {
  switch (action.type) {
    case 'play':
      return playCard(state, action.seat, action.card)
    case 'deal':
      return dealMore(state)
    case 'count':
      return countHand(state)
    case 'next':
      if (state.phase !== 'handOver') throw new RuleError('hand_not_over')
      return startHand(state, state.hand.no + 1, nextSeat(state.hand.dealer, state.rules.players))
    default:
      return {state, events: []}
  }
}

/** What the table has to do before anyone can play on. */
export function pendingReferee({phase}: RondaState): 'deal' | 'count' | null {
  if (phase === 'dealing') return 'deal'
  return phase === 'counting' ? 'count' : null
}
