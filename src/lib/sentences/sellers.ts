import type {ProjectKind} from '@/lib/business/kind'
import {around, kindsIn, tradeIn, tradeOrGoodsIn} from './business'
import {hearTime} from './hear'
import {isQuestion} from './questions'
import {says, sentenceOf} from './sentence'
import {dishes, type Trade, telling, things, weak} from './trades'
import {inTurn, lexicon, oneOf, type Word} from './words'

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
  if (speaksOfBusiness(text)) return true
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
  // "We do massages in hotels" are massages.
  const own = ownTrade(text)?.kind
  const kinds = kindsIn(text)
  return order.find(kind => kind === own) ?? order.find(kind => kinds.has(kind))
}

const me = oneOf('i|we|je|j|on|nous')
const sells = inTurn(
  me,
  oneOf(
    'sell|am selling|m selling|re selling|are selling|want to sell|wanna sell|would like to sell|d like to sell|rent out|host guests|are hosting guests|' +
      'vends|vend|vendons|veux vendre|veut vendre|voulons vendre|voudrais vendre|voudrait vendre|aimerais vendre|aimerait vendre',
  ),
)
const sellsMoroccan = oneOf('kanbi3|knbi3|kanbi3o|kanbe3|nbi3|nbi3o')
/** "Un magasin où on vend des tapis" is anybody's. */
const anybody = oneOf('ou|que|qu')
const opens = oneOf(
  'open a|open an|open my|open our|opening a|opening my|to open|start a|start my|start our|starting a|starting my|' +
    'ouvrir|lancer|monter|creer|افتح|نفتح|فتح|نحل|nfte7|nfta7|nft7|n7ell|n7el',
)
const toSell = oneOf(
  'become a seller|be a seller|become a vendor|be a vendor|become sellers|devenir vendeur|devenir vendeuse|devenir marchand|devenir marchande|' +
    'اصبح بايع|اكون بايع|نولي بياع|nwelli biya3|nwli biya3',
)
/** Whoever wants to be one has said nothing yet of what they sell. */
const wantsToSell = inTurn(
  oneOf(
    'i want to|i wanna|i would like to|i d like to|we want to|we would like to|we d like to|help me|help me to|help us|help us to|' +
      'je veux|je voudrais|j aimerais|je souhaite|je souhaiterais|nous voulons|nous voudrions|nous aimerions|nous souhaitons|on veut|on voudrait|on aimerait|' +
      'aide moi a|aidez moi a|aidez nous a|اريد ان|نريد ان|اود ان|ساعدني ان|بغيت|بغينا|عاوني|bghit|bghina|3awni',
  ),
  toSell,
)
/** "لا أريد". The other languages deny between the words. */
const no = oneOf('لا')
const theirs = oneOf('the|this|that|le|la|les|ce|cette')
/** What somebody has or opens to work in: who has a plumber is none. */
const ventures = oneOf(
  'business|company|shop|store|salon|school|studio|workshop|agency|center|centre|garage|spa|hammam|barbershop|' +
    'commerce|entreprise|societe|boutique|magasin|ecole|atelier|agence|cabinet|مشروع|شركه|محل|حانوت|صالون|مدرسه|ورشه|وكاله|مركز|machrou3|charika|7anout|hanout',
)
const has = oneOf(
  'i have a|i have an|i ve a|i run a|i run an|i own a|i own an|we have a|we have an|we run a|we own a|j ai un|j ai une|on a un|on a une|nous avons un|nous avons une|je tiens un|je tiens une|عندي|عندنا|لدي|لدينا|3ndi|3endi|3ndna',
)
const MOST_BETWEEN = 3

/** Whether a place of business stands there, with at most some words that tell which. */
function isVenture(words: readonly Word[], from: number) {
  if (theirs(words, from)) return false
  for (let at = from; at < from + MOST_BETWEEN && words[at]; at++) {
    if (words[at]!.isMark || around(words, at)?.pre === '') return false
    const trade = tradeAt(words, at)
    const isPlace = trade && trade.value.kind !== 'services' && trade.value.kind !== 'page'
    if (isPlace || ventures(words, at)?.pre === '') return !compound(words, trade?.next ?? at + 1)
  }
  return false
}

/** "فالمطعم" is in a restaurant. */
function tradeAt(words: readonly Word[], at: number) {
  const trade = telling(words, at) ?? weak(words, at)
  return trade?.pre === '' ? trade : undefined
}
/** "A hotel booking" and "a pizza lover" are neither. */
const compound = oneOf(
  'booking|reservation|voucher|order|bill|card|room|guest|client|customer|lover|fan|student|beginner|appointment',
)

const doing = inTurn(
  me,
  oneOf(
    'bake|cook|make|sew|knit|weave|repair|fix|paint|clean|cut|teach|give|offer|serve|prepare|produce|grow|build|design|' +
      'fabrique|fabriquons|cuisine|cuisinons|prepare|preparons|couds|repare|reparons|donne|donnons|peins|coupe|coiffe|tricote|enseigne|nettoie|loue des|louons des',
  ),
)
const doingArabic = oneOf(
  'اصنع|نصنع|اخبز|اطبخ|احضر|اصلح|نصلح|اخيط|ادرس|انظف|كنصاوب|كنصايب|كنطيب|كنخبز|كنصلح|كنخيط|كنقري|كنكري|كنصبغ|كننظف|كنوجد|' +
    'kansaweb|kansawb|kansayb|kansayeb|kantayeb|kanteyeb|kantyb|kankhbez|kansle7|kansla7|kansleh|kankhayet|kankheyet|kan9ra|kan9erri|kanqerri|kankri|kanwjed',
)
/** Any trade can stand behind these, and much else: "we do need a plumber". */
const doesAny = oneOf('i do|we do|je fais|on fait|nous faisons|كندير|كنديرو|kandir|kandiro')
const articles = oneOf('a|an|the|some|un|une|des|du|de la|de l|de|la|le|les|l|شي|chi')
const mine = oneOf('my|mon|ma|mes')
/** Who does these need not live by it. */
const pastimes = oneOf('yoga|pilates|surf|kitesurf|photo|natation|shopping')

/** "I am a good plumber". */
function tradeOfMe(words: readonly Word[], from: number) {
  const first = articles(words, from)?.next ?? from
  const isLed = articles(words, first - 1) !== undefined && !around(words, first)
  const trade = tradeAt(words, first) ?? (isLed ? tradeAt(words, first + 1) : undefined)
  const isSomebody = trade && trade.value.kind !== 'stay' && trade.value.kind !== 'page'
  return isSomebody && !compound(words, trade.next) ? trade.value : undefined
}

/** "We do the plumbing", "kandiro l7elwa". */
function tradeBehind(words: readonly Word[], from: number): Trade | undefined {
  const next = articles(words, from)?.next ?? from
  const trade = tradeAt(words, next) ?? dishes(words, next) ?? things(words, next)
  return trade?.next === pastimes(words, next)?.next ? undefined : trade?.value
}

/** "I bake bread at home". Who fixes their own car has no garage. */
function tradeDone(words: readonly Word[], from: number, next: number): Trade | undefined {
  if (mine(words, next)) return undefined
  const end = words.findIndex(
    (word, at) => at > next && (word.isMark || around(words, at)?.pre === ''),
  )
  const said = words.slice(from, end < 0 ? words.length : end)
  return tradeOrGoodsIn({text: '', words: said, taken: said.map(() => false)})?.value
}

/** Beside these somebody wants something, or tells of something else. */
const wishes = oneOf(
  'need|want|wanna|like to|looking|search|searching|find|buy|booking|appointment|reservation|please|help|can|could|what|where|how|which|was|were|but|' +
    'cherche|cherchons|trouver|besoin|faut|veux|veut|voudrais|aimerais|acheter|commander|rdv|rendez vous|svp|peux|pouvez|mais|pas|' +
    'اريد|نريد|احتاج|ابحث|شراء|موعد|بغيت|بغينا|خاصني|خاصنا|عافاك|bghit|bghina|khassni|khasni|3afak|nchri',
)
const asksMore = (text: string) =>
  says(sentenceOf(text), wishes) || hearTime(text, new Date()).at !== undefined

/** What somebody says of themselves that they are or do, and wishes for nothing. */
function ownTrade(text: string): Trade | undefined {
  if (isQuestion(text)) return undefined
  const {words} = sentenceOf(text)
  for (let at = 0; at < words.length; at++) {
    const am = iAm(words, at)
    const any = doesAny(words, at)
    const does = doing(words, at) ?? doingArabic(words, at)
    const trade =
      (am && tradeOfMe(words, am.next)) ??
      (any && tradeBehind(words, any.next)) ??
      (does && tradeDone(words, at, does.next))
    if (trade) return asksMore(text) ? undefined : trade
  }
  return undefined
}

/** Whether somebody speaks of a business of their own or wants one. In doubt they ask something. */
export function speaksOfBusiness(text: string): boolean {
  if (isQuestion(text)) return false
  const {words} = sentenceOf(text)
  const isVentureBehind = (lead: typeof opens) =>
    words.some((_, at) => {
      const next = lead(words, at)?.next
      return next !== undefined && isVenture(words, next)
    })
  const isSelling = words.some(
    ({text: word}, at) =>
      SELLING.test(word) ||
      sellsMoroccan(words, at) ||
      (wantsToSell(words, at) && !no(words, at - 1)) ||
      (sells(words, at) && !anybody(words, at - 1)),
  )
  return (
    isSelling ||
    // "Become a seller", as a button says it.
    toSell(words, 0) !== undefined ||
    isVentureBehind(opens) ||
    (isVentureBehind(has) && !asksMore(text)) ||
    ownTrade(text) !== undefined
  )
}
