import {months} from './dates'
import type {Sentence} from './sentence'
import {towns} from './towns'
import {weekdays} from './weekdays'
import {oneOf, type Word} from './words'

export const streets = oneOf(
  'rue|avenue|av|ave|boulevard|bd|bld|blvd|bvd|place|quartier|square|impasse|allee|chemin|route|quai|ruelle|passage|residence|lotissement|cite|immeuble|lycee|ecole|street|road|lane|' +
    'شارع|زنقه|زنقت|درب|حي|ساحه|طريق|زقاق|ممر|اقامه|تجزئه|عماره|derb|hay|7ay|zan9a|zan9at|zanqa|zanqat|zenqa|zen9a|tri9|triq',
)
/** English has it behind the name: "12 Atlas Street". */
const behindName = oneOf('street|st|avenue|ave|road|rd|lane|boulevard|blvd|square|drive')
const MOST_OF_NAME = 4
/** A larger number is neither an hour nor a day. */
const LAST_DAY = 31
const shortened = new Set(['av', 'ave', 'bd', 'bld', 'blvd', 'imm', 'res', 'st'])
const bis = oneOf('bis|ter|tr|quater|مكرر')
const ofDate = oneOf('du|de|d|of')
const numbered = oneOf(
  'numero|num|number|nr|رقم|نمره|immeuble|imm|bloc|appt|apt|gate|terminal|porte|platform|voie|hall|عماره|بوابه|رصيف|raqm|nemra',
)
/** Behind these a number is one of a day, of people or of a clock, also where a street comes next. */
const leadsToCount = oneOf(
  'le|on the|the|a|at|pour|for|by|vers|est|sommes|are|re|يوم|نهار|لـ|nhar|m3a|مع|hna|7na|حنا|نحن',
)
/** "الساعة 13 شارع …": behind it a number is an hour, and not that of a house. */
export const leadsToHour = oneOf('ساعه|sa3a|ssa3a')
const leadsToPlace = oneOf('to|from|near|in|au|du|dans|chez')
const rangeBefore = oneOf('to|au|a|until|till|et|and|-|–|الي|ل|l|و|w|o')
/** No name of a street has these in it. */
const noName = oneOf(
  'to|from|on|in|at|and|or|for|near|by|with|then|night|day|week|month|year|hour|minute|min|h|am|pm|people|person|guest|adult|kid|child|room|bed|bedroom|star|time|more|of|km|dh|' +
    'nuit|jour|semaine|mois|heure|personne|adulte|enfant|chambre|lit|etoile|pour|du|au|vers|et|ou',
)

const noDay = oneOf('le|a|at|for|pour|est|sommes|are|re|ل|l')
/** "À 20h30 au 12 rue Atlas" and "for 3 to 12 rue Atlas" tell of no days. */
const isOther = (words: readonly Word[], at: number) =>
  endsHour(words, at) || noDay(words, at - 1) !== undefined

const endsHour = (words: readonly Word[], at: number) =>
  words[at - 2]?.number !== undefined &&
  (words[at - 1]!.text === 'h' || (words[at]!.isGlued && ':.'.includes(words[at - 1]!.text)))

/** Where a street begins whose house has the number at a word: "25 boulevard …", "12 bis, rue …". */
function streetBehind({text, words}: Sentence, at: number): number | undefined {
  let next = at + 1
  const letter = words[next]
  const isLettered = letter?.isGlued && letter.text.length === 1 && !letter.isMark
  if (bis(words, next) || (isLettered && letter.text !== 'h')) next++
  const isCut = words[next]?.text === ',' || words[next]?.text === '،'
  if (isCut) next++
  const isRange =
    rangeBefore(words, at - 1) && words[at - 2]?.number !== undefined && !isOther(words, at - 2)
  // "À 18 h 30 rue Atlas" is at half past six.
  const isQuarter = words[at]!.number! % 15 === 0 && endsHour(words, at)
  const isCount = leadsToCount(words, at - 1) ?? weekdays(words, at - 1) ?? months(words, at - 1)
  if (leadsToHour(words, at - 1)) return undefined
  if (isRange || isQuarter || (isCut && isCount && words[at]!.number! <= LAST_DAY)) return undefined
  const street = streets(words, next)
  // "Un lit à 2 places" has no street.
  if (street) return street.pre === '' && !/[^s]s$/.test(words[next]!.text) ? next : undefined
  // "Pick me up at 12 Atlas Street" is no hour.
  if (isCount && words[at - 1]!.text !== 'at') return undefined
  const isLed = leadsToPlace(words, at - 1) !== undefined
  for (let end = next; end <= next + MOST_OF_NAME && words[end]; end++) {
    if (end > next && behindName(words, end)) return next
    const {isMark, number, from} = words[end]!
    const isName = isLed || text[from] !== text[from]!.toLowerCase()
    if (isMark || number !== undefined || !isName || noName(words, end)) return undefined
  }
  return undefined
}

/** "12 rue de Fès, Tanger" is in Tanger. */
const calledByTown = oneOf(
  'rue|avenue|av|ave|boulevard|bd|bld|blvd|bvd|route|street|road|شارع|زنقه|زنقت|طريق|zan9a|zan9at|zanqa|zanqat|tri9|triq',
)

/** Where the town ends by which a street is called that stands at a word: "rue de Fès", "شارع فاس", "Fez street". */
function endOfItsTown(words: readonly Word[], at: number): number | undefined {
  const own = towns(words, at)
  if (own && calledByTown(words, own.next) && behindName(words, own.next)) return own.next
  const street = calledByTown(words, at)
  const of = street && ofDate(words, street.next)
  const isArabic = words[at]!.text >= '\u0600'
  return of
    ? towns(words, of.next)?.next
    : street && isArabic
      ? towns(words, street.next)?.next
      : undefined
}

/** "Bab el Had" and "derb lkhmis" are called by a weekday. */
const calledByDay = oneOf('bab|derb|hay|place|porte|باب|درب|حي|ساحه|شارع')

/** "Taxi école 8h". */
const isHour = (words: readonly Word[], at: number) =>
  words[at + 1]?.isGlued === true || hours(words, at + 1) !== undefined
const hours = oneOf('h|heure|am|pm|o clock')

/** Where the number ends that stands behind a street, or is called one: "rue 12", "place du 20 août", "n° 3". */
function endOfNumber(words: readonly Word[], at: number): number | undefined {
  const isSign = words[at]!.text === 'n' && '°º'.includes(words[at + 1]?.text ?? ' ')
  if (isSign) return words[at + 2]?.number === undefined ? undefined : at + 3
  const street = streets(words, at)
  const lead = numbered(words, at) ?? street
  if (!lead) return undefined
  const of = street && ofDate(words, lead.next)
  const number = of?.next ?? lead.next
  if (words[number]?.number === undefined || isHour(words, number)) return undefined
  const month = street && months(words, number + 1)
  return month?.next ?? (of ? undefined : number + 1)
}

const house = oneOf('restaurant|resto|bistro|cafe|bar|club|pub|snack|chez')
const allDay = oneOf('24h/24|24h/7|24h sur 24|24/24|24/7|7j/7|7/7')

/** Where a number ends that tells neither hour nor day: "24h/24", "restaurant Le 24". */
function endOfCalled({text, words}: Sentence, at: number): number | undefined {
  const always = allDay(words, at)
  if (always) return always.next
  const number = words[at + 1]?.number
  const isCalled = house(words, at - 1) !== undefined && text.startsWith('Le ', words[at]!.from)
  return isCalled && number !== undefined && !months(words, at + 2) ? at + 2 : undefined
}

/** As a part of a name it counts nothing, means no day and ends no name. */
export const asName = (word: Word): Word => ({...word, number: undefined, isMark: false, forms: []})

/** Makes what is a number in an address a part of its name, before anybody takes it for a day or an hour. */
export function withAddresses(sentence: Sentence): Sentence {
  const words = [...sentence.words]
  let isInOther: boolean | undefined
  const name = (from: number, to: number) => {
    for (let at = from; at < to; at++) words[at] = asName(words[at]!)
  }
  for (let at = 0; at < words.length; at++) {
    name(at, endOfCalled({...sentence, words}, at) ?? at)
    const {number, text} = words[at]!
    if (number !== undefined) name(at, streetBehind({...sentence, words}, at) ?? at)
    else name(at + 1, endOfNumber(words, at) ?? at + 1)
    const town = endOfItsTown(words, at)
    isInOther ??= town ? words.filter((_, index) => towns(words, index)).length > 1 : undefined
    if (town && isInOther) name(calledByTown(words, at) ? at + 1 : at, town)
    const day = calledByDay(words, at) && weekdays(words, at + 1)
    if (day?.pre === '') name(at + 1, day.next)
    // "Av. Hassan II" goes on behind its point.
    const point = words[at + 1]
    if (shortened.has(text) && point?.text === '.' && point.isGlued) name(at + 1, at + 2)
  }
  return {...sentence, words}
}

/** Behind `withAddresses` it is no number any more. "7up" and "12 inch" are none. */
export const isHouseNumber = (words: readonly Word[], at: number) =>
  words[at]?.number === undefined && /^[0-9]+$/.test(words[at]?.text ?? '')

/** Whether a street or the number of its house stands there, and not the name of a town. */
export const isAddress = (words: readonly Word[], at: number) =>
  streets(words, at) !== undefined || isHouseNumber(words, at)
