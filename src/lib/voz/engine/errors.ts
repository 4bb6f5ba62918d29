/** The most seats one side may have. */
export const SIG_SIDE_MAX = 4

type SigErrorCode =
  | 'over'
  | 'redouf-none'
  | 'not-your-hand'
  | 'numbers-waiting'
  | 'not-moving'
  | 'no-such-number'
  | 'not-your-piece'
  | 'illegal'
  | 'redouf-when'
  | 'redouf-who'
  | 'redouf-once'
  | 'two-sides'
  | 'atyar-not-now'

/** An action that the rules refuse. The match it was tried on stays as it was. */
export class SigError extends Error {
  readonly code: SigErrorCode

  constructor(code: SigErrorCode) {
    super(code)
    this.name = 'SigError'
    this.code = code
  }
}
