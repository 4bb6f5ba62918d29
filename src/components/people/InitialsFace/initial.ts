import {MELHFA} from '@/lib/voz/look/look'

/** Blanks, marks of direction and joining, and what people put before a name. */
const LEADING = /^[\s\u0640\u200B-\u200F\u202A-\u202E\u2066-\u2069@#.·_-]+/

/** Names whose first letters only look like the article. */
const NOT_AN_ARTICLE = ['الياس', 'الهام']

/** The letter that stands for a name: of an Arabic one, that after the article. */
export function initialOf(name: string): string {
  const text = name.replace(LEADING, '')
  const [word] = text.split(/\s/)
  const article = word.startsWith('ال') && word.length > 3 && !NOT_AN_ARTICLE.includes(word)
  const [letter] = article ? text.slice(2) : text
  return letter?.toLocaleUpperCase() ?? '?'
}

/** The same cloth for the same name, on every phone. */
export function skinOf(name: string): number {
  let hash = 0
  for (let at = 0; at < name.length; at++) hash = (Math.imul(hash, 31) + name.charCodeAt(at)) | 0
  return Math.abs(hash) % MELHFA.length
}
