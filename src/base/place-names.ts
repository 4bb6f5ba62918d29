/**
 * Maps of the Maghreb often carry a place's name in every script at once: "Rabat ⵕⴱⴰⵟ الرباط". These
 * pick the part that the reader can read.
 */
const TIFINAGH = /[\u2D30-\u2D7F]+/g
const ARABIC = /[\u0600-\u06FF\u0750-\u077F\u08A0-\u08FF\uFB50-\uFDFF\uFE70-\uFEFF]/
const LATIN = /[A-Za-z\u00C0-\u024F\u1E00-\u1EFF]/
const EDGES = /^[\s\-–—,.;:]+|[\s\-–—,.;:]+$/g

const wordsOf = (text: string) => text.replace(TIFINAGH, ' ').split(/\s+/).filter(Boolean)

const keep = (text: string, fits: (word: string) => boolean) =>
  wordsOf(text).filter(fits).join(' ').replace(EDGES, '')

/** The part of a name in Latin letters, if it has one. */
export function latinName(text: string): string | undefined {
  const name = keep(text, word => LATIN.test(word) || !ARABIC.test(word))
  return LATIN.test(name) ? name : undefined
}

/** The name as this reader reads it best; in another script rather than not at all. */
export function readableName(text: string, readsArabic: boolean): string {
  const arabic = () => keep(text, word => ARABIC.test(word) || !LATIN.test(word))
  const read = readsArabic ? ARABIC.test(text) && arabic() : latinName(text)
  return read || wordsOf(text).join(' ')
}
