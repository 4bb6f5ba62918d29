/*
 * Refused actions throw one error class whose code names the unmet condition.
 */
import {Refusal} from '@/lib/games/refusal'

type RuleErrorCode =
  | 'not_playing'
  | 'not_your_turn'
  | 'not_in_hand'
  | 'not_dealing'
  | 'nothing_to_count'
  | 'hand_not_over'

export class RuleError extends Refusal<RuleErrorCode> {}
