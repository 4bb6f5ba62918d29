/*
 * Starts a match and moves it on by one action at a time, giving back a new step each time. A new
 * match is a bare frame of rules, seed and scores that `deal` completes with the first hand. After
 * that every action goes through one switch, which hands bids, plays and claims to their own
 * modules and checks the phase itself for settling and for the next hand.
 */
import {anySeed} from '@/lib/games/random'
import {applyBid, deal} from './bidding'
import {applyEmji, applySleep} from './claims'
import {endHand} from './ending'
import {RuleError} from './errors'
import {applyPlay} from './play'
import {next, type Seat} from './seats'
import type {MariassAction, MariassRules, MariassState, MariassStep} from './types'

export const DEFAULT_RULES: Readonly<MariassRules> = {
  mode: 'billet',
  target: 101,
  emji: true,
  sleepCard: true,
  teisEndsMatch: true,
  partnerMasterFree: true,
  underTrump: true,
  allowSans: true,
  allowTout: true,
  allowDouble: true,
}

/**
 * Given rules are laid over the defaults, so a rule passed as undefined replaces its default too.
 */
export function newMatch(
  rules: Partial<MariassRules> = {},
  seed = anySeed(),
  dealer: Seat = 3,
): MariassStep {
  const match = {
    rules: {...DEFAULT_RULES, ...rules},
    seed,
    phase: 'bidding',
    scores: [0, 0],
    history: [],
    winner: null,
    endReason: null,
    redeals: 0,
  } as const
  return deal(match, 1, dealer)
}

/** The match after one action, and what happened. Fails with a `RuleError` when it is refused. */
export function apply(state: MariassState, action: MariassAction): MariassStep {
  switch (action.type) {
    case 'bid':
      return applyBid(state, action.seat, action.action)
    case 'play':
      return applyPlay(state, action.seat, action.card)
    case 'emji':
      return applyEmji(state, action.seat, action.accused, action.card)
    case 'sleep':
      return applySleep(state, action.seat, action.card)
    case 'settle':
      if (state.phase !== 'review') throw new RuleError('nothing_to_settle')
      return endHand(state, 'played', [])
    case 'next':
      if (state.phase !== 'handOver') throw new RuleError('hand_not_over')
      // Redeals are counted afresh for the new hand.
      return deal({...state, redeals: 0}, state.hand.no + 1, next(state.hand.dealer))
    default:
      // An action of an unknown type is not refused: the same state comes back without events.
      return {state, events: []}
  }
}
