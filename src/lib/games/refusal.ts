/** An action that the rules of a game refuse. The match it was tried on stays as it was. */
export class Refusal<Code extends string> extends Error {
  readonly code: Code

  constructor(code: Code, message: string = code) {
    super(message)
    this.name = 'RuleError'
    this.code = code
  }
}
