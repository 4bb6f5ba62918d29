/*
 * Handles the two claims a player can make about a wrongly played card. Both rest on the
 * violations noted in the hand while it was played, and both are refused with a code if the rules,
 * the phase or an earlier claim forbid them. An accusation ends the hand either way; a claim on a
 * sleeping card ends it only when false, and otherwise play goes on with the claim pending.
 */
import type {Card} from './deck'
import {endHand} from './ending'
import {RuleError} from './errors'
import {sideHoldsEveryTrick} from './open'
import {isOpponent, SEATS, type Seat} from './seats'
import type {MariassEmji, MariassHand, MariassSleep, MariassState, MariassStep} from './types'

/** Accuses an opponent of a wrong card. Right or wrong, the hand ends. */
export function applyEmji(state: MariassState, by: Seat, accused: Seat, card: Card): MariassStep {
  const {rules, phase, hand} = state
  if (!rules.emji) throw new RuleError('emji_off')
  // Review still counts, so a card of the last trick can be called out until the hand is settled.
  if ((phase !== 'playing' && phase !== 'review') || !hand.contract) {
    throw new RuleError('emji_closed')
  }
  if (!isOpponent(by, accused)) throw new RuleError('emji_partner')
  if (hand.emji) throw new RuleError('emji_done')
  if (!hasPlayed(hand, accused, card)) throw new RuleError('emji_not_played')

  const correct = hand.violations.some(wrong => wrong.seat === accused && wrong.card === card)
  const emji: MariassEmji = {by, accused, card, correct}
  // The call goes into the hand first, because `endHand` scores the hand it is given.
  return endHand({...state, hand: {...hand, emji}}, 'emji', [{type: 'emji', call: {...emji}}])
}

const hasPlayed = ({tricks, trick}: MariassHand, seat: Seat, card: Card) =>
  [...tricks.flatMap(({plays}) => plays), ...trick].some(
    play => play.seat === seat && play.card === card,
  )

/** Claims that an opponent still holds a card that was due earlier. A false claim ends the hand. */
export function applySleep(state: MariassState, by: Seat, card: Card): MariassStep {
  const {rules, phase, hand} = state
  if (!rules.emji || !rules.sleepCard) throw new RuleError('sleep_off')
  if (phase !== 'playing') throw new RuleError('sleep_closed')
  if (hand.sleep || hand.emji) throw new RuleError('sleep_done')
  if (!sideHoldsEveryTrick(hand, by)) throw new RuleError('sleep_lost_trick')

  // Either opponent will do, but the card must still be in that hand and be listed as withheld. A
  // card played since then makes the claim false.
  const valid = SEATS.some(seat => isOpponent(by, seat) && keptBack(hand, seat, card))
  const sleep: MariassSleep = {by, card, valid, outcome: valid ? 'pending' : 'invalid'}
  const claimed = {...state, hand: {...hand, sleep}}
  const event = {type: 'sleep', call: {...sleep}} as const
  return valid ? {state: claimed, events: [event]} : endHand(claimed, 'sleep', [event])
}

const keptBack = ({hands, violations}: MariassHand, seat: Seat, card: Card) =>
  hands[seat].includes(card) &&
  violations.some(wrong => wrong.seat === seat && wrong.withheld.includes(card))
