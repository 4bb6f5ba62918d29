import {hasArabic} from './arabic-script'

/** Also a line's worth of room for a text that is still to come. */
export const NON_BREAKING_SPACE = '\u00a0'

/** Keeps handles and addresses in order inside right-to-left text. */
export const forceLTR = (text: string) => `\u202A${text}\u202C`

const isHighSurrogate = (text: string, index: number) => /[\uD800-\uDBFF]/.test(text[index] ?? '')

/** The first units of a text, one fewer where the cut would halve a character. */
export const headOf = (text: string, length: number) =>
  text.slice(0, isHighSurrogate(text, length - 1) ? length - 1 : length)

const tailOf = (text: string, length: number) => {
  const start = text.length - length
  return text.slice(isHighSurrogate(text, start - 1) ? start + 1 : start)
}

/**
 * What others wrote, as a part of an address. A service may have cut their words in the middle of a character,
 * and half of one can't be encoded: that must not take the page down with it.
 */
export const inAddress = (text: string) =>
  encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'))

/** Cuts a text to a number of 16-bit units. The ellipsis comes on top. */
export function enforceLen(
  text: string | undefined,
  length: number,
  ellipsis = false,
  mode: 'end' | 'middle' = 'end',
): string {
  if (!text) return ''
  if (text.length <= length) return text
  if (!ellipsis) return headOf(text, length)
  if (mode === 'end') return `${headOf(text, length)}…`
  const half = Math.floor(length / 2)
  return `${headOf(text, half)}…${tailOf(text, half)}`
}

/** As a line of its own begins. */
export const upperFirst = (text: string, locale?: string) =>
  text.charAt(0).toLocaleUpperCase(locale) + text.slice(1)

export const countLines = (text: string | undefined) => (text ? text.split('\n').length - 1 : 0)

/** Puts the person's DID where a search says `from:me`, except inside quoted phrases. */
export function augmentSearchQuery(query: string, {did}: {did?: string}): string {
  if (!did) return query
  return query
    .replace(/[“”„‟]/g, '"')
    .replace(/"[^"]*"|(^|\s)from:me(?=\s|$)/g, (found, before) =>
      before === undefined ? found : before + did,
    )
}

/** Words of others inside a sentence: they run in their own direction, and leave the rest of it in its order. */
export const isolated = (words: string) => `\u2068${words}\u2069`

/** Between the things of a list. Arabic has a comma of its own. */
export const listComma = (isArabic: boolean) => (isArabic ? '، ' : ', ')

/** The lines of an address as one, with the comma of its own letters: a driver and a map read it, too. */
export function addressLine(parts: readonly (string | null | undefined)[]): string {
  const lines = parts.filter(Boolean)
  return lines.join(listComma(hasArabic(lines.join())))
}
