import {localDateKey} from '@/lib/days'
import {type CalendarDay, daysOf, isDay} from './calendar'
import {away, countedMonth, dateAt, months, of, the} from './dates'
import {why} from './denied'
import {changeAfter, changes, type Length, lasting, lengthAt} from './lengths'
import {
  endsSomething,
  feastOf,
  isDated,
  isLast,
  isOther,
  isSure,
  joins,
  type Mention,
  mentionAt,
  otherThings,
  waitingAt,
} from './mentions'
import {isFree, type Sentence, type Stretch, take} from './sentence'
import {weekdays} from './weekdays'
import {lexicon, oneOf, type Word} from './words'

/** What is said of a time, but names no day that one could book. */
const vague = lexicon([
  [
    'next month|this month|mois prochain|ce mois|الشهر القادم|الشهر المقبل|هذا الشهر|هاد الشهر|الشهر الجاي|chhar jay|had chhar',
    true,
  ],
  ['this week|cette semaine|هذا الاسبوع|هاد السيمانه|هاد الاسبوع|had simana|had ssimana', true],
  [
    'summer|winter|spring break|this spring|in spring|in autumn|en ete|cet ete|l ete|en hiver|cet hiver|au printemps|en automne|في الصيف|هاد الصيف|fsif|f sif|في الشتاء|في الربيع',
    true,
  ],
  [
    'easter|paques|eid|aid|l aid|laid|l3id|العيد|ramadan|رمضان|the holidays|les vacances|العطله|l3otla',
    true,
  ],
  [
    'in a few days|in the next few days|the next few days|the day after|dans quelques jours|dans les prochains jours|le lendemain|بعد ايام|في الايام القادمه|bientot',
    true,
  ],
  [
    'the next one|the one after|the one after that|the following one|the next day|the following day|celui d apres|celle d apres|le suivant|la suivante|le jour suivant',
    true,
  ],
  ['some day|someday|un de ces jours|chi nhar|شي نهار|شي يوم', true],
  [
    'for a year|for one year|pour un an|pendant un an|pour une annee|لمده سنه|لمده عام|3am kaml',
    true,
  ],
] as const)
/** Whether words speak of days, and name none: "next month". */
export const isVague = (words: readonly Word[], at: number) => vague(words, at) !== undefined

const nextYear = oneOf(
  'next year|the next year|following year|l annee prochaine|annee prochaine|l an prochain|an prochain|السنه القادمه|السنه المقبله|السنه الجايه|العام القادم|العام المقبل|العام الجاي|عام جاي|l3am jay|l3am ljay|3am jay',
)
/** These take a day out: "not tonight but tomorrow", "any day except Sunday". */
const without = oneOf(
  'not|except|except for|excluding|other than|instead of|anything but|pas|sauf|excepte|hormis|au lieu de|a part|' +
    'ليس|ماشي|ما عدا|ماعدا|باستثناء|بدل|بدلا من|من غير|الا|machi|mashi|machy|men ghir|mn ghir|bla',
)
const either = oneOf('or|nor|ni|او|ولا|wla')
/** "In March", "au mois de mars". By themselves many months are other words, too. */
const inMonth = oneOf(
  'of|in|en|for|during|over|around|the first week of|first week of|the last week of|the second week of|premiere semaine de|derniere semaine de|اول اسبوع من|early|late|mid|end of|debut|fin|mi|au mois de|mois de|courant|pour|في شهر|شهر|خلال شهر|في|ف|f|fi|chhar|f chhar',
)

const aDay = oneOf(
  'nhar|نهار|يوم|the day of|the day after|the day before|le jour du|le jour de|le lendemain du|le lendemain de|la veille du|la veille de',
)
const everyDay = oneOf('kol|koul|kul|kola|tol|كل|طول|طيله|اي|chaque|per|par')
/** Behind these it is the day by itself: "nhar kaml". */
const noDay = oneOf(
  'kaml|kamel|kamla|wa7d|wahd|wahed|mzyan|zwin|kbir|f|fi|m3a|w|o|wla|dyal|d|li|bach|كامل|كاملا|واحد|جيد|جميل|سعيد|زوين|مزيان|في|ف|مع|و|ديال|اللي|لي|باش|من|الي|l|mn',
)

/** "Nhar l3ers": a day that no calendar knows. */
function unknownDayAt({words}: Sentence, at: number): number | undefined {
  const day = aDay(words, at)
  const name = day && words[day.next]
  if (day?.pre !== '' || !name || name.isMark || everyDay(words, at - 1)) return undefined
  const isIn = /^[فب]/.test(name.text) || noDay(words, day.next)?.next === day.next + 1
  return isIn ? undefined : day.next + 1
}

export interface Times {
  mentions: Mention[]
  length?: Length
  /** That many come on top of those there are, or go. */
  more?: 1 | -1
  /** Something was said that names no day, or none that there is. */
  isOpen: boolean
  /** Another day would do as well: "on Monday or Tuesday". */
  isGuess: boolean
  /** A date that no calendar has: what else is said is not what is meant. */
  isWrong: boolean
  at: Stretch[]
}

/** Where the days end that do not count: "not tonight", "except on Friday or Saturday". */
function withoutDays(sentence: Sentence, at: number): number | undefined {
  const {words} = sentence
  const lead = without(words, at)
  if (lead?.pre !== '' || why(words, at - 1)) return undefined
  let next: number | undefined
  for (let from = lead.next; from < words.length; from = either(words, next)?.next ?? next) {
    const mention = mentionAt(sentence, from)
    if (!mention || mention.isBare || (next === from && !endsSomething(mention))) break
    next = mention.next
  }
  return next
}

/** "From 30 December to 2 January next year": the first of these lies in the year before. */
function inYear(mentions: readonly Mention[], year: number): Mention[] {
  const monthOf = ({day}: Mention) => (day && 'day' in day ? day.month : undefined)
  const last = mentions.flatMap(one => monthOf(one) ?? []).at(-1) ?? 12
  return mentions.map(mention => {
    const {day} = mention
    const month = monthOf(mention)
    return month && day && 'day' in day && !day.year
      ? {...mention, day: {...day, year: month > last ? year - 1 : year}}
      : mention
  })
}

/** "F chhar 2". In "شهر 2 أشخاص" the people are taken out already. */
function monthAt(sentence: Sentence, at: number) {
  const {words} = sentence
  const month = countedMonth(words, at)
  // "شهر 2 غرف" is a month in two rooms.
  if (!month || otherThings(words, month.next)) return undefined
  return isFree(sentence, at, month.next) ? month : undefined
}

/** A length with what changes it: "for 2 nights", "2 more nights". */
function lastingAt(sentence: Sentence, at: number) {
  const {words} = sentence
  const length = monthAt(sentence, at) ? undefined : lengthAt(words, at)
  if (!length || !isFree(sentence, at, length.next)) return undefined
  const isLed =
    at > 0 && isFree(sentence, at - 1) && (lasting(words, at - 1) ?? changes(words, at - 1))
  const from = isLed ? at - 1 : at
  const next = changeAfter(words, length.next)?.next ?? length.next
  const change = words
    .slice(from, next)
    .flatMap((_, index) => changes(words, from + index) ?? [])[0]
  const isNamed = length.next === at + 1 && weekdays(words, length.next) !== undefined
  return {length: isNamed ? undefined : length, from, next, more: change?.value}
}

/** "7ta l nhar l3ors". */
const isLed = (words: readonly Word[], at: number) =>
  [joins.until, joins.leaving, joins.back, joins.to].some(lead =>
    [1, 2].some(back => lead(words, at - back)?.next === at),
  )

interface Unnamed {
  next: number
  /** All of the next year was said, or a day that is not meant. Beside them another one can be. */
  isBeside?: 'year' | 'denied'
  month?: number
  /** The days that were named go on until then. */
  isEnd?: boolean
}

const sides = oneOf('before|after|avant|apres|قبل|بعد|من بعد|9bel|qbel|mor|mora|moura')

/** "Before Friday" is another day, and "not before Friday" is that one. */
function sideOfDay(sentence: Sentence, at: number): number | undefined {
  const {words} = sentence
  const side = without(words, at - 1) ? undefined : sides(words, at)
  if (side?.pre !== '') return undefined
  const day =
    mentionAt(sentence, side.next) ?? mentionAt(sentence, the(words, side.next)?.next ?? side.next)
  return day && !day.isBare ? day.next : undefined
}

/** What speaks of a time, and names no day. */
function unnamedAt(sentence: Sentence, at: number): Unnamed | undefined {
  const {words} = sentence
  const denied = withoutDays(sentence, at)
  if (denied) return {next: denied, isBeside: 'denied'}
  const year = nextYear(words, at)
  if (year) return {next: year.next, isBeside: 'year'}
  const side = sideOfDay(sentence, at)
  if (side) return {next: side, isBeside: 'denied'}
  const unknown = unknownDayAt(sentence, at)
  if (unknown) return {next: unknown, isEnd: isLed(words, at)}
  const counted = monthAt(sentence, at)
  if (counted) return {next: counted.next, month: counted.value}
  const lead = inMonth(words, at)
  const named = lead && !dateAt(words, lead.next) ? months(words, lead.next) : undefined
  const unclear = vague(words, at) ?? named ?? (lead && vague(words, lead.next))
  return unclear && {next: unclear.next, month: named?.value}
}

/** "Tomorrow, Thursday" is one day. */
function isSaidTwice({join, day}: Mention, before: Mention | undefined, now: Date) {
  const days = [before?.day, day].filter(one => !!one)
  const isTwice = days.some(one => 'in' in one) && days.some(one => 'weekday' in one)
  const [first, second] = days.map(one => daysOf(one, localDateKey(now))?.from)
  return isTwice && !join && first === second
}

/** All that a sentence says of days, taken out of it. */
export function daysIn(sentence: Sentence, now: Date): Times {
  const {words} = sentence
  const at: Stretch[] = []
  const found: Mention[] = []
  const lengths: Length[] = []
  const unnamed: Unnamed[] = []
  let more: Times['more']
  for (let index = 0, next = 1; index < words.length; index = next, next++) {
    if (!isFree(sentence, index)) continue
    const waiting = waitingAt(sentence, index)
    const long = waiting ? undefined : lastingAt(sentence, index)
    const mention = long ? undefined : (waiting ?? mentionAt(sentence, index))
    // "The first weekend of January".
    const isWeekend = mention?.day && 'weekend' in mention.day
    // … and that of Easter.
    const month = isWeekend
      ? (monthWithoutDay(words, mention.next) ?? feastBeside(words, mention))
      : undefined
    const ofMonth: Unnamed | undefined = month && {next: month.next}
    const isNamed = long || (mention && !ofMonth)
    const other = isNamed ? undefined : (ofMonth ?? unnamedAt(sentence, index))
    if (long) {
      more ??= long.more
      if (long.length) lengths.push(long.length)
      at.push(take(sentence, long.from, long.next))
    } else if (other) {
      unnamed.push(other)
      at.push(take(sentence, index, other.next))
    } else if (mention) found.push(mention)
    next = (long ?? other ?? mention)?.next ?? index + 1
  }
  const sure = found.filter((one, index) => isSure(one, found[index - 1], found[index + 1]))
  const said = sure.filter((one, index) => !isSaidTwice(one, sure[index - 1], now))
  for (const {from, next} of sure) at.push(take(sentence, from, next))
  const month = unnamed.find(one => one.month)?.month
  const mentions = inTheirWeek(withoutFeasts(withWeekends(words, firstOnes(said)))).map(one =>
    inThat(one, month),
  )
  const isNextYear = unnamed.some(({isBeside}) => isBeside === 'year')
  return {
    mentions: isNextYear ? inYear(mentions, now.getFullYear() + 1) : mentions,
    // "3 days, 2 nights" are two.
    length: lengths.find(one => one.isNights) ?? lengths[0],
    more,
    // Without a day beside it, neither "next year" nor "not on Sunday" names one.
    isOpen: unnamed.some(({isBeside}) => !isBeside || !mentions.length),
    isGuess: said.some(isOther),
    isWrong: mentions.some(({day}) => day === null) || unnamed.some(({isEnd}) => isEnd),
    at,
  }
}

/** "For Christmas from 23 to 27 December": the feast tells why, and the dates tell when. */
function withoutFeasts(mentions: Mention[]) {
  const isMeant = (one: Mention, index: number) =>
    !feastOf(one) || (index > 0 && endsSomething(one)) || endsSomething(mentions[index + 1])
  const others = mentions.filter(isMeant)
  const feast = mentions.map(feastOf).find(one => one !== undefined)
  // "Today I need a room for Christmas" is no date beside it.
  const isDated = others.some(({join, day}) => join || !day || !('in' in day))
  return feast && isDated ? others.map(one => besideFeast(one, feast)) : mentions
}

const HALF_A_MONTH = 15
/** "For New Year from the 30th to the 2nd": the months are those around the feast. */
function besideFeast(mention: Mention, {day, month = 1}: CalendarDay): Mention {
  const date = mention.day
  if (!date || !('day' in date) || date.month) return mention
  const apart = date.day - day
  const months = apart < -HALF_A_MONTH ? 1 : apart > HALF_A_MONTH ? -1 : 0
  return {...mention, day: {...date, month: ((month + months + 11) % 12) + 1}}
}

/** "Monday next week" and "Saturday this weekend" are one day. */
function inTheirWeek(mentions: Mention[]): Mention[] {
  const inWeek = mentions.findIndex(({day}) => day && ('week' in day || 'weekend' in day))
  const week = mentions[inWeek]?.day
  const inIt = mentions[1 - inWeek]
  const isOne = mentions.length === 2 && week && !mentions.some(endsSomething)
  if (!isOne || !inIt?.day || !('weekday' in inIt.day)) return mentions
  const isInNextWeek = 'week' in week || ('weekend' in week && week.isNext)
  return [{...inIt, day: {...inIt.day, isInNextWeek}}]
}

const feasts = oneOf('easter|paques|eid|aid|l aid|laid|l3id|العيد|عيد')
const thisOne = oneOf('this|ce|had|هاد|هذا')

function feastBeside(words: readonly Word[], {from, next}: Mention): {next: number} | undefined {
  const behind = feasts(words, of(words, next)?.next ?? next)
  // "For Eid this weekend" tells which one.
  return behind ?? (thisOne(words, from) ? undefined : feasts(words, from - 1) && {next})
}

function monthWithoutDay(words: readonly Word[], next: number) {
  const at = of(words, next)?.next ?? next
  return dateAt(words, at) ? undefined : months(words, at)
}

/** Of several days that would do, the first. "3 or 4 January" are of one month. */
const firstOnes = (said: readonly Mention[]) =>
  said.flatMap((one, index) => {
    const other = said[index + 1]
    const month = isOther(other) && other?.day && 'day' in other.day ? other.day.month : undefined
    return isOther(one) && index ? [] : [inThat(one, month)]
  })

/** "The weekend of 9 January" is no range, and more than that day. */
function withWeekends(words: readonly Word[], mentions: Mention[]): Mention[] {
  const index = mentions.findIndex(({day}) => day && 'weekend' in day)
  const [before, its] = index > 0 ? mentions.slice(index - 1, index + 1) : []
  const feast = before && feastOf(before)
  // "Christmas weekend". "For New Year this weekend" tells which one.
  if (feast && before.next === its!.own && !thisOne(words, its!.own))
    return mentions.toSpliced(index - 1, 2, {
      ...before,
      day: {weekend: true, around: feast},
      next: its!.next,
    })
  const [ends, date, end] = mentions.slice(index, index + 3)
  if (index < 0 || !ends?.day || !date?.day || !('day' in date.day) || endsSomething(end))
    return mentions
  const ofIt = of(words, ends.next)?.next ?? ends.next
  const isBeside = [ends.next, ofIt, the(words, ofIt)?.next].includes(date.from)
  if (!isBeside || endsSomething(date)) return mentions
  const day = {weekend: true, around: date.day} as const
  return mentions.toSpliced(index, 2, {...ends, day, next: date.next})
}

/** "In March, from the 5th to the 8th". */
function inThat(mention: Mention, month?: number): Mention {
  const {day} = mention
  const isInMonth = month && day && 'day' in day && !day.month
  return isInMonth ? {...mention, day: {...day, month}} : mention
}

/** "Week-end 9-10 janvier": the dates tell more. */
const isOfWeekend = ({day}: Mention, date: Mention) =>
  day !== null && 'weekend' in day && isDated(date)

/** The first day that is named, and the last where one is. */
export function endsOf(mentions: readonly Mention[]) {
  let start: Mention | undefined
  let end: Mention | undefined
  for (const mention of mentions) {
    const {join} = mention
    // "Leaving Friday, returning Sunday" tells when somebody is away from home.
    if (join === 'back' && end?.join === 'leaving' && !start) {
      start = end
      end = mention
    } else if (isLast(mention)) end ??= mention
    else if (!join && start?.next === mention.from && !isOfWeekend(start, mention)) end ??= mention
    else if (start && (join === 'to' || join === 'and')) end ??= mention
    // "Today I need a room for Friday": what leads to a day tells which is meant.
    else if (
      !start ||
      isOfWeekend(start, mention) ||
      (!start.join && !isDated(start) && (join === 'on' || join === 'from'))
    )
      start = mention
  }
  return {start, end}
}

/** The first day that a sentence names. */
export function dayIn({mentions}: Times, now: Date): string | undefined {
  const {start, end} = endsOf(mentions)
  const day = (start ?? end)?.day
  return day ? daysOf(day, localDateKey(now))?.from : undefined
}

/** Whether a day is named there. */
export const dayFollows = (words: readonly Word[], at: number) =>
  (away(words, at) ?? weekdays(words, at) ?? months(words, at)) !== undefined

export const isWeekdaySaid = ({mentions}: Times) => {
  const day = endsOf(mentions).start?.day
  return !!day && 'weekday' in day
}

/** Two days, or a day and its month, which nobody has understood: "26-28". */
export const leavesRange = (sentence: Sentence) =>
  sentence.words.some(({number}, at, words) => {
    const other = words[at + 2]?.number
    const isRange = number && other && words[at + 1]!.text === '-' && isFree(sentence, at, at + 3)
    return !!isRange && isDay(number) && isDay(other) && !otherThings(words, at + 3)
  })

/** Something looks like days, and nobody has understood it: "Fes 26-28", "Fes january". */
export const leavesDays = (sentence: Sentence) =>
  leavesRange(sentence) ||
  sentence.words.some(
    ({text}, at, words) => text.length > 4 && isFree(sentence, at) && months(words, at),
  )
