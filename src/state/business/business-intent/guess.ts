import {FROM, RIAD_AR, SELL_AR, TO} from '@/lib/business/sentence/kind'

/** The kinds of business that somebody can have in mind. */
export type BusinessKind = 'stay' | 'food' | 'services' | 'shop'

/** What sellers say. It begins a word and may run on into a longer one: "sell" finds "seller". */
const SELLER_WORDS = [
  'sell',
  'list my',
  'list a',
  'host',
  'open (?:a|my) (?:shop|store|restaurant|caf[eé])',
  'my (?:shop|store|business|riad|guesthouse|hotel|restaurant|salon|caf[eé])',
  'i (?:have|run|own) an? ',
  'vendre(?!di)',
  'je vends',
  'mon (?:magasin|commerce|riad|restaurant|salon|h[oô]tel)',
  "ma (?:boutique|maison d'h[oô]tes)",
  'ouvrir (?:un|une|mon|ma)',
]
const SELLER_ARABIC = new RegExp(
  `${SELL_AR}|بيع منتجات|متجري|مطعمي|فندقي|${RIAD_AR}|دار ضيافة|[أا]فتح متجر`,
  'u',
)

/** The first kind that has one of its words in the text is meant. Arabic words may stand inside others. */
const KINDS: [kind: BusinessKind, words: string, arabic: string][] = [
  [
    'stay',
    "riad|guest ?house|h[oô]tel|rooms?|stay|airbnb|maison d'h[oô]tes|chambre",
    `${RIAD_AR}|فندق|دار ضيافة|غرف`,
  ],
  ['food', 'restaurant|caf[eé]|kitchen|food|menu|cuisine', 'مطعم|مقهى'],
  ['services', 'salon|coach|barber|spa|lessons?|repairs?|services?', 'صالون|حلاق'],
  ['shop', 'shop|store|sell|selling|products?|boutique|magasin', `متجر|${SELL_AR}`],
]

const SELLER = new RegExp(`${FROM}(?:${SELLER_WORDS.join('|')})`, 'u')
const KIND_RULES = KINDS.map(
  ([kind, words, arabic]) => [kind, new RegExp(`${FROM}(?:${words})${TO}|${arabic}`, 'u')] as const,
)

/** Whether a text reads like somebody who sells or hosts, and what. */
export function businessIntentOf(text: string): {kind?: BusinessKind} | undefined {
  const lower = text.toLowerCase().replaceAll('’', "'")
  if (!SELLER.test(lower) && !SELLER_ARABIC.test(text)) return undefined
  return {kind: KIND_RULES.find(([, rule]) => rule.test(`${lower} ${text}`))?.[0]}
}
