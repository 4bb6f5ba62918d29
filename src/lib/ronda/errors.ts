export type RuleErrorCode =
  | 'not_playing'
  | 'not_your_turn'
  | 'not_in_hand'
  | 'not_dealing'
  | 'nothing_to_count'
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
