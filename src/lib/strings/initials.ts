/** Blanks, marks of direction and joining, and what people put before a name. */
const LEADING = /^[\s\u0640\u200B-\u200F\u202A-\u202E\u2066-\u2069@#.·_-]+/

/** Names whose first letters only look like the article. */
const NOT_AN_ARTICLE = ['الياس', 'الهام']

const firstOf = (text: string, otherwise: string) => {
  const [letter = otherwise] = text
  return letter.toLocaleUpperCase()
}

/** The letter that stands for a shop, a kitchen or whatever else has a name and no picture. */
export const initialOf = (name: string | null | undefined, otherwise = '?') =>
  firstOf((name ?? '').replace(LEADING, ''), otherwise)

/** The letter that stands for a person: of an Arabic name, that after the article. */
export function faceInitialOf(name: string): string {
  const text = name.replace(LEADING, '')
  const [word] = text.split(/\s/)
  const article = word.startsWith('ال') && word.length > 3 && !NOT_AN_ARTICLE.includes(word)
  return firstOf(article ? text.slice(2) : text, '?')
}

const wordsOf = (name = '') => name.split(/\s+/).filter(Boolean)

/** A letter can be more than one unit long. */
const lettersOf = (words: string[]) =>
  words
    .map(([letter = '']) => letter)
    .join('')
    .toUpperCase()

/** An author's: of the first two words. */
export const initialsOf = (name: string) => lettersOf(wordsOf(name).slice(0, 2))

/** Those of somebody in the register, whose family name stands last: of the first word and the last. */
export function registerInitialsOf(name: string | undefined): string {
  const [first = '؟', ...others] = wordsOf(name)
  return lettersOf([first, ...others.slice(-1)])
}
