/** A line of search as people type it: words and "phrases", and parameters such as `from:` and `lang:`. */
interface ParsedSearch {
  /** The free words, then the phrases. */
  query: string
  params: Record<string, string>
}

const FIRST_PHRASE = /^"[^"\n]+"/
const PHRASE = /([^:\p{L}\p{M}\p{N}_])".+?"/gu
const PARAMETER = /(?<![a-z])[a-z]+:[a-z0-9\-.@:"]+/gi

export function parseSearchQuery(text: string): ParsedSearch {
  // A phrase that the line begins with stays there, whatever it holds.
  const [first = ''] = text.match(FIRST_PHRASE) ?? []
  const phrases: string[] = []
  const withoutPhrases = text.slice(first.length).replace(PHRASE, (match, before: string) => {
    phrases.push(match.trim())
    return before.trim() ? '' : before
  })
  const params = new Map<string, string>()
  const words = withoutPhrases.replace(PARAMETER, match => {
    const [key, ...value] = match.split(':')
    params.set(key, value.join(':').replaceAll('"', ''))
    return ''
  })
  const query = [(first + words).trim(), ...phrases].filter(Boolean).join(' ')
  return {query, params: Object.fromEntries(params)}
}

export function makeSearchQuery(query: string, params: Record<string, string | undefined>) {
  const written = Object.entries(params).flatMap(([key, value]) => (value ? `${key}:${value}` : []))
  return [query, ...written].filter(Boolean).join(' ')
}
