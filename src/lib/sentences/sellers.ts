import type {ProjectKind} from '@/lib/business/kind'
import {kindsIn, tradeIn} from './business'
import {sentenceOf} from './sentence'
import {lexicon, oneOf, type Word} from './words'

/** What sellers say. Its last word may run on into a longer one: "sell" finds "seller". */
const PHRASES = [
  'sell|list my|list a|host|open a shop|open a store|open a restaurant|open a cafe|open my shop|open my store|open my restaurant|open my cafe',
  'my shop|my store|my business|my riad|my guesthouse|my hotel|my restaurant|my salon|my cafe',
  'vendre|je vends|mon magasin|mon commerce|mon riad|mon restaurant|mon salon|mon hotel|ma boutique|ma maison d hote',
  'ouvrir un|ouvrir une|ouvrir mon|ouvrir ma',
]
  .join('|')
  .split('|')
  .map(phrase => phrase.split(' '))

/** "I have a" and what follows; without it nothing is said yet. */
const owns = oneOf(
  'i have a|i have an|i run a|i run an|i own a|i own an|عندي محل|عندي حانوت|3ndi hanout|3ndi 7anout|j ai un|j ai une|je tiens un|je tiens une',
)
const arabic = oneOf(
  'بيع منتجات|متجري|مطعمي|فندقي|رياض|رياضي|دار ضيافه|افتح متجر|افتح متجرا|افتح مطعم|افتح مطعما|kanbi3|nbi3',
)
const isCity = /^[بف]ال|^ال/
/** Who says what they are has a trade: "je suis plombier", "أنا كهربائي". */
const iAm = lexicon([
  [
    'i am a|i am an|i m a|i m an|im a|im an|je suis|j suis|chuis|انا|ana|kankhdem|kenkhdem|i work as a|i work as an|je travaille comme',
    true,
  ],
])
const SELLING = /^[وف]?(?:[كت]ا?|غا?|س|ل)?[ان]بيع$/

const begins = (words: readonly Word[], at: number, phrase: readonly string[]) =>
  phrase.every((one, index) => {
    const text = words[at + index]?.text ?? ''
    const isLast = index === phrase.length - 1
    // "Vendredi" is a day.
    return isLast ? text.startsWith(one) && !text.startsWith('vendredi') : text === one
  })

/** Whether a text reads like somebody who sells, hosts or has a trade. */
export function isSeller(text: string): boolean {
  const {words} = sentenceOf(text)
  return words.some((word, at) => {
    if (PHRASES.some(phrase => begins(words, at, phrase)) || SELLING.test(word.text)) return true
    const own = owns(words, at)
    if (own) return own.next < words.length
    if (arabic(words, at))
      return (
        !(word.text.includes('رياض') && isCity.test(word.text)) &&
        !words[at + 1]?.text.endsWith('اطفال')
      )
    const me = iAm(words, at)
    return me !== undefined && isTrade(words.slice(me.next, me.next + 3))
  })
}

const isTrade = (words: readonly Word[]) => {
  const trade = tradeIn({text: '', words, taken: words.map(() => false)})?.value
  return trade !== undefined && trade.kind !== 'stay' && trade.kind !== 'page'
}

/** The kinds that a seller can mean, the first that the words speak of before the others. */
export function sellerKind<Kind extends ProjectKind>(
  text: string,
  order: readonly Kind[],
): Kind | undefined {
  const kinds = kindsIn(text)
  return order.find(kind => kinds.has(kind))
}
