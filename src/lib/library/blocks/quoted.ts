import type {LibraryQuote} from '@/lib/library/api/types'

export const normalizeForMatch = (text: string) => text.toLowerCase().replace(/\s+/g, ' ').trim()

/** What is quoted of a document, in its form for comparing. An empty one would stand in every block. */
export const quotedPhrases = (quotes: readonly LibraryQuote[] = []) =>
  quotes.map(({text_en}) => normalizeForMatch(text_en ?? '')).filter(Boolean)

/** Whether a block holds something that is quoted, or is a piece of it. */
export function isBlockHighlighted(text: string, phrases: readonly string[]): boolean {
  if (!phrases.length) return false
  const block = normalizeForMatch(text)
  return !!block && phrases.some(phrase => block.includes(phrase) || phrase.includes(block))
}
