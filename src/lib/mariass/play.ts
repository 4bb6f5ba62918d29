/*
 * Puts a card on the table and carries the hand on from there. A play is checked first, then a new
 * hand is built beside the old one, which stays as it was. The fourth card closes the trick: its
 * winner and points are settled, and the winner leads next unless the hand is over. With `emji` on
 * a wrong card goes through as well, but it is kept among the violations.
 */
import type {Card} from './deck'
import {endHand} from './ending'
import {RuleError} from './errors'
import {sleepingCard} from './open'
import {isOpponent, next, type Seat} from './seats'
import {LAST_TRICK, legalCards, trickPoints, trickWinner} from './tricks'
import type {MariassEvent, MariassHand, MariassState, MariassStep} from './types'

/** The cards that the rules allow the seat. */
export function legalPlays({phase, rules, hand}: MariassState, seat: Seat): readonly Card[] {
  const {contract, turn, hands, trick} = hand
  if (phase !== 'playing' || turn !== seat || !contract) return []
  return legalCards(hands[seat], trick, contract.call, seat, rules, sleepingCard(hand))
}

/**
 * The cards that the seat may put down: with `emji` on, a wrong one too, at its own risk. For a table that
 * knows the whole match; the app's own road is `legalPlaysFor`, from one seat's view.
 */
export function playableCards(state: MariassState, seat: Seat): readonly Card[] {
  if (state.phase !== 'playing' || state.hand.turn !== seat) return []
  return state.rules.emji ? state.hand.hands[seat] : legalPlays(state, seat)
}

/**
 * The order of the checks decides which code is thrown: a seat out of turn gets `not_your_turn`
 * even for a card it doesn't hold.
 */
export function applyPlay(state: MariassState, seat: Seat, card: Card): MariassStep {
  const {hand} = state
  if (state.phase !== 'playing') throw new RuleError('not_playing')
  if (hand.turn !== seat) throw new RuleError('not_your_turn')
  if (!hand.hands[seat].includes(card)) throw new RuleError('not_in_hand')
  // Taken from the state before the card leaves the hand; a violation keeps this list as
  // `withheld`.
  const legal = legalPlays(state, seat)
  const wrong = !legal.includes(card)
  if (wrong && !state.rules.emji) throw new RuleError('illegal_card')

  const index = hand.tricks.length
  const played: MariassHand = {
    ...hand,
    hands: hand.hands.map((cards, at) => (at === seat ? cards.filter(one => one !== card) : cards)),
    trick: [...hand.trick, {seat, card}],
    turn: next(seat),
    violations: wrong
      ? [...hand.violations, {seat, trick: index, card, withheld: legal}]
      : hand.violations,
  }
  const events: MariassEvent[] = [{type: 'play', seat, card, trick: index}]
  if (played.trick.length < 4) return {state: {...state, hand: played}, events}
  return finishTrick({...state, hand: played}, events)
}

function finishTrick(state: MariassState, events: MariassEvent[]): MariassStep {
  const {trick: plays, tricks, leader, contract, sleep} = state.hand
  const {call} = contract!
  const index = tricks.length
  // Indexes run from 0 to 7, so this is the eighth trick, and its points include LAST_TRICK.
  const last = index === 7
  const {seat: winner} = trickWinner(plays, call, sleepingCard(state.hand))
  const points = trickPoints(plays, call) + (last ? LAST_TRICK : 0)
  const hand: MariassHand = {
    ...state.hand,
    tricks: [...tricks, {leader, plays, winner, points}],
    trick: [],
    leader: winner,
    turn: winner,
  }
  const heard: MariassEvent[] = [...events, {type: 'trick', winner, points, index}]

  const pending = sleep?.outcome === 'pending' ? sleep : null
  // After a claim by seat 0, a trick for seat 2 changes nothing, but one for seat 3 breaks the
  // claim and ends the hand at once. This comes before the test for the last trick, so a claim
  // broken in the eighth gets no review.
  if (pending && isOpponent(pending.by, winner)) {
    const broken = {...hand, sleep: {...pending, outcome: 'broken'} as const}
    return endHand({...state, hand: broken}, 'sleep', heard)
  }
  if (!last) return {state: {...state, hand}, events: heard}
  const held = pending ? {...hand, sleep: {...pending, outcome: 'held'} as const} : hand
  // With `emji` on the hand isn't scored yet: during the review a wrong card can still be called
  // out, even one from the last trick.
  if (!state.rules.emji) return endHand({...state, hand: held}, 'played', heard)
  return {state: {...state, phase: 'review', hand: held}, events: [...heard, {type: 'review'}]}
}
