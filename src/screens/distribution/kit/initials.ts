/** The first letters of the first and the last word. A letter can be more than one unit long. */
export function initialsOf(name: string | undefined): string {
  const words = (name ?? '').trim().split(/\s+/).filter(Boolean)
  const [first = '؟'] = words
  const last = words.length > 1 ? words.at(-1)! : ''
  return [first, last]
    .map(([letter = '']) => letter)
    .join('')
    .toUpperCase()
}

/** The same name has the same colour everywhere. */
export function toneOf(name: string | undefined): 'primary' | 'neutral' {
  const text = (name ?? '').trim()
  let hash = 0
  for (let at = 0; at < text.length; at++) hash = (hash * 31 + text.charCodeAt(at)) % 2 ** 32
  return hash % 2 ? 'neutral' : 'primary'
}
