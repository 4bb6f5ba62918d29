import {dateAt, months, nextAfter} from './dates'
import {numberAt} from './numbers'
import {weekdayBeside, weekdays} from './weekdays'
import {type Hit, lexicon, oneOf, type Word} from './words'

const MONTH = 30
/** A length of time, in nights. */
const lengths = lexicon([
  ['night|nuit|nuitee|ليله|ليالي|ليال|lila|lyali|layali|lilat|llyali', 1],
  ['day|jour|journee|يوم|ايام|يام|نهار|yam|iyam|ayam|ayyam|youm', 1],
  ['week|semaine|اسبوع|اسابيع|سيمانه|سيمانات|simana|simanat|semana', 7],
  ['month|mois|شهر|شهور|اشهر|chhar|chhour', MONTH],
])
const nightUnit = oneOf('night|nuit|nuitee|ليله|ليالي|ليال|lila|lyali|layali|lilat|llyali')
const pairs = lexicon([
  [
    'ليلتين|ليلتان|liltayn|liltin|lilatayn|a couple of nights|couple of nights|a couple nights|couple nights|يومين|يومان|youmayn|yumayn|yomayn|yawmayn',
    2,
  ],
  ['a couple of days|couple of days|a couple days|couple days', 2],
  [
    'for the night|pour la nuit|ليله واحده|ليله وحده|يوم واحد|نهار واحد|lila wahda|lila wa7da|lila we7da|lila w7da|nhar wa7d|nhar wahd|nhar wahed',
    1,
  ],
  ['اسبوعين|اسبوعان|simantayn|usbu3ayn|fortnight|a fortnight|quinzaine|une quinzaine', 14],
])
const pairOfMonths = oneOf('شهرين|شهران|chahrayn|chhrayn|chahrin|chhrin|chehrin')
const moroccanLength = oneOf('simana|semana|chi simana|chhar|chi chhar')
/** "F chhar" is in a month, and "had chhar" is this one. */
const ofMonth = oneOf('f|fi|ف|في|had|هاد|هذا|خلال|ديال|dyal|d|men|mn|من')
/** Before a length that has no number: "لمدة أسبوع". */
export const lasting = oneOf('لمده|مده|l|for|pour|dyal|ديال')
export const inSoLong = oneOf('in|dans|d ici|after|بعد|من هنا|من هنا ل|mn hna l|men hna l|mn daba')
/** "جوج ديال الليالي". */
const ofMany = oneOf('ديال|د|dyal|d')
/** "2 or 3 nights" are two at first. */
const either = oneOf('or|ou|او|ولا|wla')
/** "2-3 nights", but "le 4 - 2 nuits" are a day and its nights. */
const stroke = oneOf('-|–')
const whole = oneOf('whole|full|entire|entiere|complete|belle|bonne|single|seul|seule')
const oneDay = oneOf('يوم|نهار|ليله')
/** "لثلاثة يوم الجمعة" are three people on Friday, and "لثلاثة اليوم" are three today: a count is of "أيام". */
function isDayItself(words: readonly Word[], at: number) {
  if (!oneDay(words, at)) return false
  const date = dateAt(words, at + 1)
  const isNamed = weekdays(words, at + 1) ?? weekdayBeside(words, at + 1)
  return words[at]!.text.startsWith('ال') || !!isNamed || (!!date && !date.isBare)
}
/** "2 more nights", "une nuit de moins". */
export const changes = lexicon([
  [
    'more|extra|additional|longer|another|de plus|en plus|encore|autre|supplementaire|add|اضافي|اضافيه|اضافيتين|اخري|اخرين|زياده|كمان|زيد|زيدني|khra|khrin|okhra|zyada|zid|ziyada',
    1,
  ],
  ['less|fewer|shorter|de moins|en moins|اقل|ناقص|n9ass|na9es', -1],
] as const)
/** "2 nights, less than 500" are two. */
const than = oneOf('than|من')
export const changeAfter = (words: readonly Word[], at: number) => {
  const change = changes(words, at)
  return change && !than(words, change.next) ? change : undefined
}
/** "Another night" is one more, and "another day" is any other. */
const another = oneOf('another|autre|اخري|okhra|khra')

export interface Length extends Hit<number> {
  isNights: boolean
  /** How many months they are, where it was said so: not all are equally long. */
  months?: number
}

const monthsOf = (unit: number, months: number) => (unit === MONTH ? {months} : {})

/** How long something lasts: "2 nights", "a week". */
export function lengthAt(words: readonly Word[], at: number): Length | undefined {
  if (!words[at]) return undefined
  const pair = pairs(words, at)
  if (pair) return {...pair, isNights: true}
  const two = pairOfMonths(words, at)
  if (two) return {...two, value: 2 * MONTH, months: 2, isNights: false}
  const number = numberAt(words, at)
  if (number) {
    const joining = words[number.next]?.isGlued ? stroke(words, number.next) : undefined
    const other = either(words, number.next) ?? joining
    const last = (other && numberAt(words, other.next)) ?? number
    const joined = ofMany(words, last.next)?.next ?? last.next
    const unitAt = (whole(words, joined) ?? changes(words, joined))?.next ?? joined
    // "3n".
    const isShort = words[unitAt]?.text === 'n' && words[unitAt].isGlued
    const unit = isShort ? {value: 1, next: unitAt + 1, pre: ''} : lengths(words, unitAt)
    if (!unit || isDayItself(words, unitAt)) return undefined
    const isNights = isShort || nightUnit(words, unitAt) !== undefined
    if (number.isArticle && !isNights && another(words, joined)) return undefined
    const {value: count, pre} = number
    const {value, next} = unit
    return {value: count * value, next, pre, isNights, ...monthsOf(value, count)}
  }
  // "Another night", "ليلة أخرى".
  const change = changes(words, at)
  const changed = nightUnit(words, change?.next ?? at)
  if (changed && (change ?? changeAfter(words, changed.next)))
    return {...changed, value: 1, isNights: true}
  // Arabic has no article: "a night" is one word.
  const unit = lengths(words, at)
  const isArabic = words[at]!.text >= '\u0600'
  const isMonth = unit?.value === MONTH && !months(words, unit.next) && !ofMonth(words, at - 1)
  const isAlone =
    (unit?.value === 7 || isMonth) &&
    !nextAfter(words, unit!.next) &&
    (isArabic ? !words[at]!.text.startsWith('ال') : moroccanLength(words, at) !== undefined)
  const isLong =
    unit &&
    !nextAfter(words, unit.next) &&
    (isAlone || unit.pre.includes('ل') || lasting(words, at - 1)?.next === at)
  return isLong && (isArabic || isAlone || unit.value === 7)
    ? {...unit, isNights: nightUnit(words, at) !== undefined, ...monthsOf(unit.value, 1)}
    : undefined
}
