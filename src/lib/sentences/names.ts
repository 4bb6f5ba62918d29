import {LONGEST, oneOf, wordsOf} from './words'

/** `\b` and `\w` know Latin letters without accents only, and not every phone knows `\p`. */
const LETTER = '[0-9A-Za-z_\\u00aa-\\u024f\\u0620-\\u06d3]'
const FROM = `(?<!${LETTER})`
const TO = `(?!${LETTER})`

/** A name in quotes. It is what each of these patterns captures. */
export const QUOTED = /(?<=^|\s)["“«']([^"”»']{2,60})["”»'](?=[\s,.!?]|$)/u
const CALLS =
  "called|named|nomm[eé]e?|appel[eé]e?|s['’ ]?appell?ent?|s['’ ]?appelle|smito|smito|smitha|smiytou|smiytha"
export const CALLED = new RegExp(
  `${FROM}(?:${CALLS})\\s+(.+?)(?=\\s+(?:in|at|à|en|au|with|avec)${TO}|[,.]|$)`,
  'iu',
)
export const CALLED_AR = /(?:اسمها|اسمه|سميتو|سميتها|سميته)\s+([^،,.]+?)(?=\s+في\s|[،,.]|$)/u

/** With the word that leads to it, which would take what follows for a name otherwise. */
const QUOTED_NAME = new RegExp(
  `(?:(?:${FROM}(?:${CALLS})|اسمها|اسمه|سميتو|سميتها|سميته)\\s+)?${QUOTED.source}`,
  'iu',
)
/** "Qui s'appelle": what led to the name says nothing without it. */
const LEFT = new RegExp(`${FROM}(?:qui|li|اللي)\\s*$`, 'iu')

/** Text without the business's own name, whose words say nothing of its kind: "Grand Hotel" may be a shop. */
export const withoutName = (line: string) =>
  line
    .slice(0, LONGEST)
    .normalize()
    .replace(QUOTED_NAME, '')
    .replace(CALLED, ' ')
    .replace(CALLED_AR, ' ')
    .replace(LEFT, '')

export const nameIn = (line: string) =>
  [QUOTED, CALLED, CALLED_AR]
    .map(pattern => pattern.exec(line.slice(0, LONGEST).normalize())?.[1]?.trim())
    .find(Boolean)

/** Whoever tells something of a business uses one of these; its name has none of them. */
const telling = oneOf(
  'we|i|i m|our|they|is|are|have|has|do|offer|serve|make|sell|a|an|in|at|no|yes|not|' +
    'nous|je|j|on|notre|nos|est|sont|avons|ai|fais|faisons|vends|vendons|proposons|un|une|dans|non|oui|' +
    'نحن|انا|عندنا|عندي|نقدم|نبيع|ابيع|في|مع|لا|نعم|حنا|كنبيع|كنصايب|كندير|ana|7na|hna|3ndi|3ndna|f|kanbi3|kandir',
)
const leadsOn = oneOf('for|open|closed|pour|ouvert|ferme|مفتوح|فيه|فيها')
const LONGEST_NAME = 6

/** Whether words that were given for a name can be one: "We serve breakfast" is none. */
export function readsLikeName(text: string): boolean {
  const words = wordsOf(text)
  const isShort = words.length > 0 && words.length <= LONGEST_NAME
  return (
    isShort &&
    !leadsOn(words, 0) &&
    !/[.!?؟]\s*\S/.test(text) &&
    !words.some((_, at) => telling(words, at)?.pre === '')
  )
}

const adds = oneOf(
  'for|pour|my|our|i work|we work|mon|ma|notre|nos|mes|je travaille|nous travaillons|we have|we also|we serve|we offer|also|there is|there s|there are|it has|and|plus|with|' +
    'nous avons|nous servons|nous proposons|on a|on sert|on propose|il y a|aussi|et|avec|' +
    'عندنا|لدينا|نقدم|كاين|فيه|فيها|ايضا|و|3ndna|kayn|fih|fiha',
)

/** Whether it goes on about a business that is known: "We also have a restaurant". */
export const tellsMore = (text: string) => {
  const words = wordsOf(text)
  const first = adds(words, 0)
  return first !== undefined && (first.pre === '' || first.pre === 'و')
}
