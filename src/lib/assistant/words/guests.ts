import {A_NIGHT, BEGIN, COUNT, END, MONEY, readCount, tidy} from './counts'

const PEOPLE = new RegExp(
  `${COUNT}\\s*(?:(?:people|persons?|guests?|adults?|of us|pax|personnes?|adultes?)${END}|اشخاص|ضيوف|افراد)`,
  'u',
)
const TWO = /شخصين|شخصان|ضيفين/u
/** What a count after "for" can be of, other than people. */
const THINGS = [
  'nights?|nuits?|days?|jours?|weeks?|semaines?|week-?ends?|months?|mois|hours?|heures?',
  MONEY,
].join('|')
/** "Pour un mariage": before another word it is an article, and no count. */
const ARTICLE = '(?<= une?)\\s+\\p{L}'
/** "For 400", "for 40 a night". */
const PRICE = `\\d{3}|\\d{2}\\s*${A_NIGHT}`
const FOR = new RegExp(
  `${BEGIN}(?:for|pour)\\s+(?!${PRICE})${COUNT}${END}(?!\\s*(?:${THINGS})${END}|${ARTICLE})`,
  'u',
)
const ALONE = new RegExp(
  `${BEGIN}(?:just me|alone|only me|moi seule?|seule?)${END}|لوحدي|وحدي`,
  'u',
)

/** How many come, with the pattern that found it. */
export function guestsOf(text: string) {
  const words = tidy(text)
  for (const hit of [PEOPLE, FOR]) {
    const [, said] = hit.exec(words) ?? []
    const guests = said ? readCount(said) : 0
    if (guests) return {guests, hit}
  }
  if (TWO.test(words)) return {guests: 2, hit: TWO}
  return ALONE.test(words) ? {guests: 1, hit: ALONE} : undefined
}
