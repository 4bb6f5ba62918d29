/** Begins with another item each turn. */
export function turned<T>(list: readonly T[], turn: number): T[] {
  const at = list.length ? turn % list.length : 0
  return [...list.slice(at), ...list.slice(0, at)]
}

/** In order, without those that say the same as one before: equal, longer or shorter. */
export function dedupe(texts: readonly string[], max: number): string[] {
  const kept: string[] = []
  for (const text of texts) {
    if (kept.length >= max) break
    const small = text.toLowerCase()
    const isSaid = kept.some(one => {
      const other = one.toLowerCase()
      return small.startsWith(other) || other.startsWith(small)
    })
    if (!isSaid) kept.push(text)
  }
  return kept
}

const STOP_WORDS = new Set(
  `the and for with that this from have your you are was were but not all just what when they them their
  there here about into out our its it's will can one more some like get got how who why les des une pour
  avec dans sur est pas que qui mais vous nous`.split(/\s+/),
)
const SHORTEST = 4

/** The words that say most of a text: the longest ones. */
export function strongWords(text: string, count: number): string[] {
  const words = text.replaceAll('’', "'").match(/[\p{L}\p{M}\p{N}][\p{L}\p{M}\p{N}']*/gu) ?? []
  const strong = new Map<string, string>()
  for (const word of words) {
    const small = word.toLowerCase()
    if (word.length >= SHORTEST && !STOP_WORDS.has(small) && !strong.has(small)) {
      strong.set(small, word)
    }
  }
  return [...strong.values()].sort((a, b) => b.length - a.length).slice(0, count)
}
