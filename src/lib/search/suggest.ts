const MOST = 8
/** The query, and the earlier searches that begin with it. */
const MOST_WITH_TERMS = 4
const LONGEST = 40
/** What lies this far behind the query is in no phrase. */
const REACH = 3 * LONGEST
const LEAST_FOR_PHRASE = 3
const WORTH = [1, 1.5, 1]

const SEPARATORS = /[^\p{L}\p{M}\p{N}]+/u

const beginsWord = (text: string, at: number) => at === 0 || SEPARATORS.test(text[at - 1])

/** The word that the query begins in a text, and the word with the one and the two that follow it. */
function phrasesAt(text: string, at: number, query: string): string[] {
  const end = at + query.length
  const [rest, ...next] = text.slice(end, end + REACH).split(SEPARATORS, 3)
  const words = [query + rest, ...next.filter(Boolean)]
  return words.map((_, last) =>
    words
      .slice(0, last + 1)
      .join(' ')
      .replace(/^#/, ''),
  )
}

function scorePhrases(query: string, corpus: readonly string[]) {
  const scores = new Map<string, number>()
  for (const text of corpus) {
    for (let at = text.indexOf(query); at >= 0; at = text.indexOf(query, at + 1)) {
      if (!beginsWord(text, at)) continue
      for (const [index, phrase] of phrasesAt(text, at, query).entries()) {
        if (phrase.length <= query.length || phrase.length > LONGEST) continue
        scores.set(phrase, (scores.get(phrase) ?? 0) + WORTH[index])
      }
    }
  }
  return scores
}

/**
 * What the typed words may become: they themselves, earlier searches, and how texts that the reader has
 * seen go on. `corpus` is in lower case.
 */
export function suggest(
  typed: string,
  corpus: readonly string[],
  terms: readonly string[],
): string[] {
  const query = typed.toLowerCase()
  const found = new Map([[query, typed]])
  for (const term of terms) {
    if (found.size >= MOST_WITH_TERMS) break
    const lower = term.toLowerCase()
    if (lower.startsWith(query) && !found.has(lower)) found.set(lower, term)
  }
  if (!query) return [...found.values()]
  const phrases = [...scorePhrases(query, corpus)]
    .filter(([phrase, score]) => !phrase.includes(' ') || score >= LEAST_FOR_PHRASE)
    .sort(([one, a], [other, b]) => b - a || one.length - other.length)
  for (const [phrase] of phrases) {
    if (found.size >= MOST) break
    if (!found.has(phrase)) found.set(phrase, phrase)
  }
  return [...found.values()]
}
