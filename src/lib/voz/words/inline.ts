import type {MessageDescriptor} from '@lingui/core'
import {isolated} from '@/lib/strings/text'
import type {Translate} from './call'

const FIRST_STRONG = '\u2068'
const FROM_THE_LEFT = '\u200E'

/**
 * Passes a message on with further values, which one language needs and another doesn't. A sentence in
 * Latin letters that begins with an Arabic name is still read from the left.
 */
export function sayWith(
  translate: Translate,
  message: MessageDescriptor,
  more: Record<string, unknown>,
): string {
  const words = translate({...message, values: {...message.values, ...more}})
  return words.startsWith(FIRST_STRONG) ? FROM_THE_LEFT + words : words
}

/** A name inside a line of either direction. */
export const iso = isolated

const ARABIC = /^[\u0600-\u06ff]/
const THE = 'ال'

/** "To" somebody, as Arabic writes it: the letter joins the name, and an article gives up its own. */
export function lamJoined(name: string): string {
  if (!ARABIC.test(name)) return `لـ${iso(name)}`
  if (!name.startsWith(THE)) return iso(`ل${name}`)
  const rest = name.slice(THE.length)
  return iso(rest.startsWith('ل') ? `ل${rest}` : `لل${rest}`)
}
