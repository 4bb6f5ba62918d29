export type RuleErrorCode =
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

/** An action that the rules refuse. The match it was tried on stays as it was. */
export class RuleError extends Error {
  readonly code: RuleErrorCode

  constructor(code: RuleErrorCode, message: string = code) {
    super(message)
    this.name = 'RuleError'
    this.code = code
  }
}
