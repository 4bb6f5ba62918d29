import {randomInt} from 'node:crypto'

/** A mail or text message that a real service would have sent. */
export type Message = {
  to: string
  about: string
  text: string
  code?: string
  at: string
}

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'
const KEEP_MS = 10 * 60_000

export const letterCode = () => `${pick(LETTERS, 5)}-${pick(LETTERS, 5)}`
export const numberCode = () => pick('0123456789', 6)

function pick(from: string, count: number) {
  return Array.from({length: count}, () => from[randomInt(from.length)]).join('')
}

/** Sends one-time codes, and checks those that come back. */
export class Codes {
  private readonly sent = new Map<string, {code: string; until: number; key: string}>()

  constructor(private readonly outbox: Message[]) {}

  /** `key` is whom the code will be checked for, `to` where it goes. */
  send(about: string, key: string, to: string, code = letterCode()) {
    this.sent.set(`${about} ${key}`, {code, key, until: Date.now() + KEEP_MS})
    this.outbox.push({to, about, code, text: `${about}: ${code}`, at: new Date().toISOString()})
    return code
  }

  /** True once for the right code. */
  take(about: string, key: string, code: string): boolean {
    const name = `${about} ${key}`
    const sent = this.sent.get(name)
    if (!sent || sent.until < Date.now() || sent.code !== code.trim().toUpperCase()) return false
    this.sent.delete(name)
    return true
  }

  /** For a code that comes back without saying whose it is: the key it was sent for. */
  takeAny(about: string, code: string): string | undefined {
    for (const [name, sent] of this.sent) {
      if (name.startsWith(`${about} `) && this.take(about, sent.key, code)) return sent.key
    }
  }
}
