/*
 * Gives refused actions one error class, typed by a closed list of codes, so that `instanceof`
 * tells them from other failures.
 */
import {Refusal} from '@/lib/games/refusal'

type RuleErrorCode =
  | 'not_bidding'
  | 'bad_bid'
  | 'not_playing'
  | 'not_your_turn'
  | 'not_in_hand'
  | 'illegal_card'
  | 'emji_off'
  | 'emji_closed'
  | 'emji_partner'
  | 'emji_done'
  | 'emji_not_played'
  | 'sleep_off'
  | 'sleep_closed'
  | 'sleep_done'
  | 'sleep_lost_trick'
  | 'nothing_to_settle'
  | 'hand_not_over'

export class RuleError extends Refusal<RuleErrorCode> {}
