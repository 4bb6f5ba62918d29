import {dateFromKey, shiftKey} from '@/lib/days'
import {arabicOrdinals, numberAt, ordinalAt} from './numbers'
import type {Sentence} from './sentence'
import {type Hit, lexicon, oneOf, type Word} from './words'

const SUNDAY = 0
const MONDAY = 1
const THURSDAY = 4
const FRIDAY = 5
const SATURDAY = 6

export interface CalendarDay {
  day: number
  month?: number
  year?: number
  on?: number
}

/** A day as somebody names it, which is another one each time. */
export type Named =
  | {in: number}
  | {weekday: number; isNext?: boolean; weeks?: number}
  | {weekend: true; isNext?: boolean; around?: CalendarDay}
  | {week: true}
  | CalendarDay

export const away = lexicon([
  [
    'today|aujourd hui|aujourdhui|ajd|auj|ajrd|اليوم|ليوم|ليوما|lyoum|lyouma|lyom|lyoma|had nhar|هاد النهار',
    0,
  ],
  [
    'tonight|tonite|2nite|tnite|this evening|this night|ce soir|cette nuit|الليله|هذه الليله|هاد الليله|هذا المساء',
    0,
  ],
  [
    'llila|lila|had lila|had llila|had l3chiya|هاد العشيه|this afternoon|cet apres midi|cet aprem|this morning|ce matin',
    0,
  ],
  [
    'tomorrow|tomorow|tommorow|tommorrow|tmr|tmrw|tmw|2moro|2morrow|demain|dmain|غد|غدا|غدوه|بكره|بكرا',
    1,
  ],
  ['ghedda|gheda|ghda|ghdda|ghadda|rda|redda', 1],
  [
    'the day after tomorrow|day after tomorrow|after tomorrow|after tmr|overmorrow|apres demain|apres demin',
    2,
  ],
  ['بعد غد|بعد غدا|بعد الغد|بعد بكره|ba3d ghedda|ba3d ghda|b3d ghda|b3d ghedda|men b3d ghda', 2],
])

export const weekdays = lexicon([
  ['sunday|dimanche|الاحد|الحد|لحد|l7ed|lhed|l7ad|lhad', 0],
  ['monday|lundi|الاثنين|الاتنين|التنين|الثنين|تنين|tnin|ltnin|letnin|ltnine', 1],
  ['tuesday|tues|tue|mardi|الثلاثاء|الثلاثا|الثلاث|التلاتاء|التلاتا|التلات', 2],
  [
    'wednesday|weds|wed|mercredi|الاربعاء|الاربعا|الاربع|لاربع|لاربعا|larb3|larb3a|larba3|larbe3|l2arb3a',
    3,
  ],
  ['thursday|thurs|thur|thu|jeudi|الخميس|khmis|lkhmis|khamis|lkhamis', 4],
  ['friday|fri|vendredi|vendr|الجمعه|jem3a|jjem3a|jm3a|jjm3a|ljem3a|joumou3a|jomo3a', 5],
  ['saturday|samedi|السبت|sebt|ssebt|sbt|ssbt', 6],
])
/** Much else is written like these. They are days where a day is expected. */
const shortDays = lexicon([
  ['sun|dim', 0],
  ['mon|lun', 1],
  ['mar|tlat|ttlat', 2],
  ['mer', 3],
  ['jeu', 4],
  ['ven', 5],
  ['sat|sam', 6],
])
const beforeShort = oneOf('on|this|next|from|to|till|until|du|au|ce|nhar|mn|men|l|-|–')
/** "Sat and sun", "ven - dim". */
const betweenDays = oneOf('to|till|until|through|thru|au|a|and|et|w|l|-|–|&|/')
const market = oneOf('سوق|souk|souq|soq')

export const months = lexicon([
  ['january|jan|janvier|janv|يناير|جانفي|كانون الثاني|yanayer|yennayer|janfi', 1],
  ['february|feb|fevrier|fevr|fev|فبراير|شباط|fbrayer|febrayer', 2],
  ['march|mar|mars|مارس|اذار', 3],
  ['april|apr|avril|avr|ابريل|نيسان|abril|ibril', 4],
  ['may|mai|ماي|مايو|ايار|mayo', 5],
  ['june|jun|juin|يونيو|يونيه|حزيران|younyou|yunyu|yonyo', 6],
  ['july|jul|juillet|juil|يوليوز|يوليو|تموز|youlyouz|yulyuz|yolyoz', 7],
  ['august|aug|aout|غشت|اغسطس|ghocht|ghucht|ghoucht', 8],
  ['september|sept|sep|septembre|شتنبر|سبتمبر|ايلول|chotanbir|chtanbir|choutanbir', 9],
  ['october|oct|octobre|اكتوبر|تشرين الاول|oktobr', 10],
  ['november|nov|novembre|نونبر|نوفمبر|تشرين الثاني|nouwanbir|nowanbir', 11],
  ['december|dec|decembre|دجنبر|ديسمبر|كانون الاول|dojanbir|doujanbir', 12],
])

const feasts = lexicon([
  [
    'new year s eve|new years eve|new year eve|nye|the turn of the year|reveillon|le reveillon',
    {day: 31, month: 12},
  ],
  [
    'saint sylvestre|st sylvestre|nouvel an|jour de l an|new year|new years|new year s|bonane|bonanne|lbonane',
    {day: 31, month: 12},
  ],
  [
    'ليله راس السنه|راس السنه|ليله راس العام|راس العام|البوناني|بوناني|ras l3am|ras l 3am|ras sana|ras l3am jdid',
    {day: 31, month: 12},
  ],
  ['new year s day|new years day|premier de l an|premier janvier|اول يناير', {day: 1, month: 1}],
  [
    'christmas eve|xmas eve|reveillon de noel|veille de noel|ليله عيد الميلاد|ليله الميلاد',
    {day: 24, month: 12},
  ],
  [
    'christmas|christmas day|xmas|noel|jour de noel|عيد الميلاد|الكريسماس|الكريسمس|الميلاد',
    {day: 25, month: 12},
  ],
  [
    'valentine s day|valentines day|valentine|valentines|saint valentin|st valentin|عيد الحب',
    {day: 14, month: 2},
  ],
])

const weekend = oneOf(
  'weekend|week end|wkend|wknd|ce we|le we|fin de semaine|الويكند|ويكند|الويكاند|ويكاند|نهايه الاسبوع|نهايه اسبوع|نهايه هذا الاسبوع|اخر الاسبوع|عطله نهايه الاسبوع|wikend|wikand|wikanda|lwikend|lwikand',
)
const week = oneOf('week|semaine|اسبوع|الاسبوع|سيمانه|السيمانه|simana|ssimana|semana')
const nextBefore = oneOf('next|coming|the next|the coming|following')
export const nextAfter = oneOf(
  'prochain|prochaine|suivant|suivante|qui vient|القادم|القادمه|المقبل|المقبله|الجاي|الجايه|جاي|جايه|اللي جاي|اللي جايه|li jay|li jaya|jay|jaya|ljay|ljaya|lmouqbil',
)
/** "Mardi en huit", "Tuesday week": so many weeks after the coming one. */
const weeksOn = lexicon([
  ['en huit|en 8|week', 1],
  ['en quinze|en 15', 2],
])
const thisBefore = oneOf(
  'this|ce|cette|the|le|la|هذا|هذه|هاد|had|يوم|يومي|نهار|nhar|youm|this coming',
)

export const isDay = (day: number) => day >= 1 && day <= 31
const isMonth = (month: number) => month >= 1 && month <= 12
const isYear = (year: number) => year >= 2000 && year < 2100
const yearOf = (said: number) => (said < 100 ? 2000 + said : said)

export const of = oneOf('of|de|d|من|في|د|ديال|dyal')
export const the = oneOf('the|le|l')

function yearAt(words: readonly Word[], at: number): Hit<number> | undefined {
  const skip = words[at]?.text === ',' || words[at]?.text === '،' ? at + 1 : at
  const year = words[skip]?.number
  return year !== undefined && isYear(year) ? {value: year, next: skip + 1, pre: ''} : undefined
}

const isStroke = (word?: Word) => word !== undefined && '-–—'.includes(word.text)

/** 20/1, 20.1., 20.1.2027, 2027-01-20. */
function writtenDate(words: readonly Word[], at: number): Hit<Named | null> | undefined {
  const [first, mark, second, again, third] = words.slice(at, at + 5)
  if (first?.number === undefined || second?.number === undefined || !mark?.isGlued) return
  if (!second.isGlued || !'/.-'.includes(mark.text)) return
  const isWhole = again?.text === mark.text && again.isGlued && third?.number !== undefined
  // 7.30 is a time or a price, and 20-23 are two days.
  const isDotted =
    mark.text === '.' &&
    again?.text === '.' &&
    again.isGlued &&
    isMonth(second.number) &&
    // "At 7.10." ends a sentence.
    (second.to - second.from === 1 || words[at + 4] !== undefined || isStroke(words[at - 1]))
  if (isDotted && !isWhole)
    return {
      value: isDay(first.number) ? {day: first.number, month: second.number} : null,
      next: at + 4,
      pre: '',
    }
  const hasMonth = months(words, at + 3) !== undefined
  // "9/10 janvier" are two days of one month.
  if (!isWhole && hasMonth && first.number < second.number) return
  // "28-12" can be nothing else.
  const isDayMonth = mark.text === '-' && first.number > 12 && isMonth(second.number) && !hasMonth
  if (!isWhole && mark.text !== '/' && !isDayMonth) return
  const next = at + (isWhole ? 5 : 3)
  const numbers = [first.number, second.number]
  if (isWhole && isYear(first.number)) {
    const month = second.number
    const day = third.number!
    return {
      value: isMonth(month) && isDay(day) ? {day, month, year: first.number} : null,
      next,
      pre: '',
    }
  }
  const [day, month] = isMonth(numbers[1]!) ? numbers : numbers.toReversed()
  const isDate = isDay(day!) && isMonth(month!)
  const year = isWhole ? yearOf(third.number!) : undefined
  return {value: isDate ? {day: day!, month: month!, ...(year && {year})} : null, next, pre: ''}
}

/** A day of the month, with its month where that is said. Without it any number could be one. */
export function dateAt(
  words: readonly Word[],
  at: number,
): (Hit<Named | null> & {isBare?: boolean}) | undefined {
  const written = writtenDate(words, at)
  if (written) return written
  const month = months(words, at)
  if (month) {
    const start = the(words, month.next)?.next ?? month.next
    const day = ordinalAt(words, start) ?? numberAt(words, start)
    // "Mar 5 janvier" is a Tuesday.
    const isPart =
      !day ||
      months(words, day.next) !== undefined ||
      ('isArticle' in day && day.isArticle) ||
      isYear(day.value)
    if (isPart) return undefined
    const year = yearAt(words, day.next)
    const value = isDay(day.value)
      ? {day: day.value, month: month.value, ...(year && {year: year.value})}
      : null
    return {value, next: year?.next ?? day.next, pre: month.pre}
  }
  const ordinal = ordinalAt(words, at)
  const number = ordinal ?? arabicOrdinals(words, at) ?? numberAt(words, at)
  if (!number || ('isArticle' in number && number.isArticle)) return undefined
  const named = months(words, of(words, number.next)?.next ?? number.next)
  if (named) {
    const year = yearAt(words, named.next)
    const value = isDay(number.value)
      ? {day: number.value, month: named.value, ...(year && {year: year.value})}
      : null
    return {value, next: year?.next ?? named.next, pre: number.pre}
  }
  if (!isDay(number.value)) return undefined
  return {value: {day: number.value}, next: number.next, pre: number.pre, isBare: !ordinal}
}

/** A day by its name. */
export function namedAt({words}: Sentence, at: number): Hit<Named> | undefined {
  const isNextSaid = nextBefore(words, at)
  const start = isNextSaid?.next ?? thisBefore(words, at)?.next ?? at
  const own = away(words, at)
  const feast = feasts(words, at) ?? feasts(words, start)
  if (feast && feast.next > (own?.next ?? 0)) return feast
  if (own) return {...own, value: {in: own.value}}
  const ends = weekend(words, at) ?? weekend(words, start)
  if (ends) {
    const after = nextAfter(words, ends.next)
    const isNext = isNextSaid !== undefined || after !== undefined
    return {value: {weekend: true, isNext}, next: after?.next ?? ends.next, pre: ends.pre}
  }
  const whole = week(words, start)
  if (whole) {
    const after = nextAfter(words, whole.next)
    return isNextSaid || after
      ? {value: {week: true}, next: after?.next ?? whole.next, pre: whole.pre}
      : undefined
  }
  const isPlace =
    at > 0 && market(words, at - 1) !== undefined && !words[at - 1]!.text.includes('ال')
  // "Sat to mon", and "mon-wed", whose stroke only joins.
  const isDayAt = (index: number) => weekdays(words, index) ?? shortDays(words, index)
  const isBeside = [1, -1].some(
    step =>
      isDayAt(start + step) || (betweenDays(words, start + step) && isDayAt(start + 2 * step)),
  )
  const isDated = words[start + 1]?.number !== undefined && months(words, start + 2)
  const short =
    isBeside || isDated || beforeShort(words, start - 1) ? shortDays(words, start) : undefined
  const day = (isPlace ? undefined : weekdays(words, start)) ?? short
  if (!day) return undefined
  const later = weekend(words, day.next) ? undefined : weeksOn(words, day.next)
  if (later)
    return {value: {weekday: day.value, weeks: later.value}, next: later.next, pre: day.pre}
  const after = nextAfter(words, day.next)
  const isNext = isNextSaid !== undefined || after !== undefined
  return {value: {weekday: day.value, isNext}, next: after?.next ?? day.next, pre: day.pre}
}

/** The next date that fits, on or after a day. */
function dateFrom(day: number, month: number | undefined, year: number | undefined, first: string) {
  const [thisYear, thisMonth] = first.split('-').map(Number)
  const months = month ? 8 : 13
  for (let at = 0; at < months; at++) {
    const index = month ? month - 1 : thisMonth! - 1 + at
    const itsYear = year ?? thisYear! + (month ? at : Math.floor(index / 12))
    const key = [itsYear, padded((index % 12) + 1), padded(day)].join('-')
    if (key >= first && !Number.isNaN(+dateFromKey(key))) return key
    if (year && month) return undefined
  }
  return undefined
}
const padded = (value: number) => String(value).padStart(2, '0')

export interface Days {
  from: string
  /** How many nights it means by itself. */
  nights: number
  /** Their number is a guess. */
  isGuess?: boolean
}

/**
 * "Le week-end du 9 janvier": the 9th lies in it, or just before. With a Thursday or a Monday it is a long one.
 */
function weekendAround(date: CalendarDay, first: string): Days | undefined {
  const day = daysOf(date, first)?.from
  if (!day) return undefined
  const weekday = dateFromKey(day).getDay()
  const isLong = weekday === THURSDAY || weekday === MONDAY
  const untilFriday = weekday === SUNDAY || weekday === MONDAY ? -2 - weekday : FRIDAY - weekday
  const from = weekday === THURSDAY ? day : shiftKey(day, untilFriday)
  // It may have begun.
  return from < first ? {from: first, nights: 1} : {from, nights: isLong ? 3 : 2}
}

/** The days that a name means, seen from `first` on. */
export function daysOf(named: Named, first: string): Days | undefined {
  const today = dateFromKey(first).getDay()
  const coming = (weekday: number) => shiftKey(first, (weekday - today + 7) % 7)
  const nextWeek = shiftKey(first, (MONDAY - today + 7) % 7 || 7)
  if ('in' in named) return {from: shiftKey(first, named.in), nights: 1}
  if ('week' in named) return {from: nextWeek, nights: 7, isGuess: true}
  if ('weekend' in named) {
    if (named.around) return weekendAround(named.around, first)
    // On a Saturday the weekend has begun, and the next one begins in six days.
    const isOn = today === SATURDAY
    if (named.isNext) return {from: shiftKey(coming(FRIDAY), isOn ? 0 : 7), nights: 2}
    return isOn ? {from: first, nights: 1} : {from: coming(FRIDAY), nights: 2}
  }
  if ('weekday' in named) {
    const {weekday, isNext, weeks = 0} = named
    const day = isNext ? shiftKey(nextWeek, (weekday + 6) % 7) : coming(weekday)
    return {from: shiftKey(day, 7 * weeks), nights: 1}
  }
  const from = dateFrom(named.day, named.month, named.year, first)
  // "Monday 8" is an hour or a count where the 8th is no Monday.
  if (named.on !== undefined && !named.month && from && dateFromKey(from).getDay() !== named.on)
    return {from: coming(named.on), nights: 1}
  return from ? {from, nights: 1} : undefined
}
