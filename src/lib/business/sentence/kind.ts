import type {PlaceKind} from '../draft/draft'
import type {ProjectKind} from '../kind'

/** What a sentence says of a business: its kind, and for a stay the kind of place. */
export interface KindReading {
  kind: ProjectKind
  placeKind?: PlaceKind
}

/** `\b` and `\w` know Latin letters without accents only. */
export const LETTER = '[\\p{L}\\p{N}_]'
export const FROM = `(?<!${LETTER})`
export const TO = `(?!${LETTER})`
/** "I sell", "we sell", also with "and", "to" or "will" written onto it. "أسابيع" are weeks. */
export const SELL_AR = `${FROM}[وف]?(?:[كت]ا?|غا?|س|ل)?[أان]بيع`
/** "في الرياض" is in a city, "رياضية" is about sports, and "رياض أطفال" is for small children. */
export const RIAD_AR = `(?<!(?:في |[بف])ال)رياض(?:ا|نا)?${TO}(?! [أا]طفال)`

/** A name in quotes. It is what each of these patterns captures. */
export const QUOTED = /(?<=^|\s)["“«']([^"”»']{2,60})["”»'](?=[\s,.!?]|$)/u
const CALLS = 'called|named|nomm[eé]e?|appel[eé]e?'
export const CALLED = new RegExp(
  `${FROM}(?:${CALLS})\\s+(.+?)(?=\\s+(?:in|at|à|en|au|with|avec)${TO}|[,.]|$)`,
  'iu',
)
export const CALLED_AR = /(?:اسمها|اسمه)\s+([^،,.]+?)(?=\s+في\s|[،,.]|$)/u

/** The earliest word decides, and of two that begin together the upper row. Arabic may stand inside words. */
const KINDS: [words: string, arabic: string, reading: KindReading][] = [
  ['riads?', RIAD_AR, {kind: 'stay', placeKind: 'riad'}],
  ["guest ?houses?|maison d['’]h[oô]tes", 'دار ضيافة', {kind: 'stay', placeKind: 'guesthouse'}],
  ['h[oô]tels?', 'فندق', {kind: 'stay', placeKind: 'hotel'}],
  ['apartments?|appartements?|flat', 'شقة', {kind: 'stay', placeKind: 'apartment'}],
  ['house|villa|(?<!faite?s?[ -])maison', 'منزل|فيلا', {kind: 'stay', placeKind: 'house'}],
  ['camp|bivouac|camping', 'مخيم', {kind: 'stay', placeKind: 'camp'}],
  [
    "room in my (?:home|house)|chambre chez (?:moi|l['’]habitant)",
    '',
    {kind: 'stay', placeKind: 'room'},
  ],
  ['restaurant|caf[eé]|kitchen|snack|bakery|boulangerie', 'مطعم|مقهى', {kind: 'food'}],
  [
    'salon|barber|coiffeur|spa|coach|lessons?|repairs?|plumber|mechanic|garage',
    'صالون|حلاق',
    {kind: 'services'},
  ],
  ['shop|store|boutique|magasin', 'متجر|محل', {kind: 'shop'}],
  ['blog|page', 'مدونة', {kind: 'page'}],
]

const wholeWords = (words: string, arabic = '') =>
  `${FROM}(?:${words})${TO}${arabic && `|${arabic}`}`

const KIND_RULES = KINDS.map(
  ([words, arabic, reading]) => [new RegExp(wholeWords(words, arabic), 'iu'), reading] as const,
)
const SELLS = new RegExp(wholeWords('sell|selling|vends|vendons|vendre', SELL_AR), 'iu')
const A_NIGHT = 'a (?:night|stay|room)|une (?:nuit|chambre)|un séjour'
/** Those in the house that comes next: "a living room" and "at night" say nothing of it. */
const NIGHTS = new RegExp(
  wholeWords(
    `(?:nights|stays|rooms|nuits|nuitées|séjours|chambres|${A_NIGHT}) (?:in|at|of|dans|en|à|au|de|d['’])`,
    '(?:ليال|غرف)\\S* (?:في|$)|بيع ليلة في',
  ),
  'iu',
)
const DAR = new RegExp(wholeWords('dar'), 'iu')

/** With the word that leads to it, which would take what follows for a name otherwise. */
const QUOTED_NAME = new RegExp(`(?:(?:${FROM}(?:${CALLS})|اسمها|اسمه)\\s+)?${QUOTED.source}`, 'iu')

/** Text without the business's own name, whose words say nothing of its kind: "Grand Hotel" may be a shop. */
export const withoutName = (line: string) =>
  line.normalize().replace(QUOTED_NAME, '').replace(CALLED, ' ').replace(CALLED_AR, ' ')

/** The kind of business that a sentence is about. */
export function kindOfLine(line: string): KindReading | null {
  const text = withoutName(line)
  let first: {at: number; reading: KindReading} | undefined
  for (const [rule, reading] of KIND_RULES) {
    const at = text.search(rule)
    if (at >= 0 && (!first || at < first.at)) first = {at, reading}
  }
  const dar = text.search(DAR)
  if (!first && dar >= 0) first = {at: dar, reading: {kind: 'stay', placeKind: 'guesthouse'}}
  if (!first) return null
  // "I sell cakes from my house", but "I sell nights in my riad"
  const before = text.slice(0, first.at)
  const isSold = first.reading.kind === 'stay' && SELLS.test(before) && !NIGHTS.test(before)
  return isSold ? {kind: 'shop'} : first.reading
}

/** The first kind that has one of its words or phrases wins, wherever they stand. */
const KEYWORDS: [kind: ProjectKind, words: string, phrases: string][] = [
  [
    'stay',
    'riad|hotel|guest ?house|hostel|rooms?|apartments?|airbnb|camp',
    `maison d'hôte|chambres|فندق|${RIAD_AR}|غرف|دار ضيافة`,
  ],
  [
    'food',
    'restaurant|cafe|kitchen|bakery|food|pizza|snack|catering',
    'café|traiteur|boulangerie|مطعم|مقهى|ماكلة',
  ],
  [
    'services',
    'salon|barber|spa|coach|coaching|lessons?|tutor|repairs?|plumber|cleaning|photographer|massage|nails',
    'coiffeur|cours|réparation|حلاق|صالون|دروس',
  ],
  [
    'shop',
    'shop|store|sell|selling|products?|boutique|vends|vendons',
    `magasin|vendre(?!di)|متجر|محل|${SELL_AR}`,
  ],
  ['page', 'blog|portfolio', 'مدونة'],
]
const KEYWORD_RULES = KEYWORDS.map(
  ([kind, words, phrases]) => [kind, new RegExp(wholeWords(words, phrases), 'u')] as const,
)

/** A kind of business for any words at all, such as what is typed into a search. */
export function kindFromWords(text: string): ProjectKind | null {
  const words = text.normalize().toLowerCase().replaceAll('’', "'")
  return KEYWORD_RULES.find(([, rule]) => rule.test(words))?.[0] ?? null
}
