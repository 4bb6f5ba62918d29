import {oneOf, type Word} from './words'

export const denies = oneOf(
  'not|pas|instead of|au lieu de|ليس|ليست|ماشي|بدل|بدلا من|machi|mashi|machy',
)
export const why = oneOf('why|pourquoi|لماذا|لم|علاش|3lach|if|si')
/** "Not before 8" is eight. */
const limits = oneOf('before|by|from|after|avant|a partir de|apres|قبل|بعد|9bel|qbel')
const MOST_WORDS = 3

/** Where the words end that deny what follows them: "not at 7". "Why not at 7" denies nothing. */
export function denialAt(words: readonly Word[], at: number): number | undefined {
  const no = denies(words, at)
  return (no?.pre === '' || no?.pre === 'و') && !why(words, at - 1) && !limits(words, no.next)
    ? no.next
    : undefined
}

/** Where a denial begins that ends at a word. */
export function denialBefore(words: readonly Word[], at: number): number | undefined {
  for (let from = at - 1; from >= Math.max(0, at - MOST_WORDS); from--)
    if (denialAt(words, from) === at) return from
  return undefined
}
