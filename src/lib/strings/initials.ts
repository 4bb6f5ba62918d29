/** Blanks, marks of direction and joining, and what people put before a name. */
const LEADING = /^[\s\u0640\u200B-\u200F\u202A-\u202E\u2066-\u2069@#.·_-]+/

/** Names whose first letters only look like the article. */
const NOT_AN_ARTICLE = ['الياس', 'الهام']

/** The letter that stands for a person or a shop without a picture: of an Arabic name, that after the article. */
export function initialOf(name: string | null | undefined, otherwise = '?'): string {
  const text = (name ?? '').replace(LEADING, '')
  const [word] = text.split(/\s/)
  const article = word.startsWith('ال') && word.length > 3 && !NOT_AN_ARTICLE.includes(word)
  const [letter] = article ? text.slice(2) : text
  return letter?.toLocaleUpperCase() ?? otherwise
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
