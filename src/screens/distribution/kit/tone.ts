/** The same name has the same colour everywhere. */
export function toneOf(name: string | undefined): 'primary' | 'neutral' {
  const text = (name ?? '').trim()
  let hash = 0
  for (let at = 0; at < text.length; at++) hash = (hash * 31 + text.charCodeAt(at)) % 2 ** 32
  return hash % 2 ? 'neutral' : 'primary'
}
