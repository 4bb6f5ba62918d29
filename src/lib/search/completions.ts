/**
 * Completes a typed line without regard to case, from earlier searches first and then from words
 * in posts. Both go through one offer, which skips repeats and the query itself. It returns true
 * at five entries, which ends the search.
 */
const MOST = 5
const BETWEEN_WORDS = /[\s,،.!?؟;؛:()"'“”‘’«»]+/

interface Written {
  record: unknown
}

/** How the typed words may go on: by earlier searches first, then by words of the posts they find. */
export function completions(
  typed: string,
  posts: readonly Written[],
  terms: readonly string[],
): string[] {
  const query = typed.trim().toLowerCase()
  if (!query) return []
  const found = new Map<string, string>()
  const offer = (candidate: string) => {
    const text = candidate.trim()
    const lower = text.toLowerCase()
    if (lower !== query && lower.startsWith(query) && !found.has(lower)) found.set(lower, text)
    return found.size >= MOST
  }
  const lastWord = /\S+$/.exec(query)?.[0] ?? ''
  // Posts complete the last word alone: "red pi" splits into "red " and "pi", and "pizza" gives
  // "red pizza".
  const head = query.slice(0, query.length - lastWord.length)
  if (terms.some(offer)) return [...found.values()]
  for (const {record} of posts) {
    const text = (record as {text?: unknown} | null)?.text
    for (const piece of typeof text === 'string' ? text.split(BETWEEN_WORDS) : []) {
      const word = piece.replace(/^#/, '').toLowerCase()
      if (word.length <= lastWord.length || !word.startsWith(lastWord)) continue
      if (offer(head + word)) return [...found.values()]
    }
  }
  return [...found.values()]
}
