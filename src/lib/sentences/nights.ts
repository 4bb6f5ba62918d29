import {daysBetween, localDateKey, shiftKey} from '@/lib/days'
import {type Days, daysOf, monthsOn} from './calendar'
import {daysIn, endsOf, type Times} from './days'
import type {Length} from './lengths'
import type {Mention} from './mentions'
import {takeRepeats} from './repeats'
import type {Heard, Sentence} from './sentence'

export interface NightSpan {
  /** The first night. */
  from: string
  /** The day of leaving. */
  to: string
}

const MOST_NIGHTS = 59
/** "From 9 to 5 January" is no year. */
const LONGEST = 183

export interface SaidNights extends NightSpan {
  /** How many they are was not said. */
  isGuess?: boolean
}

export interface DaysContext {
  /** The day from which counted nights start. */
  from?: string
  /** The day of leaving so far: "2 more nights" begin there. */
  to?: string
}

/** So much later, or earlier. A month ends on the day on which it began. */
const shiftedBy = (day: string, {value, months}: Length, sign = 1) =>
  months ? monthsOn(day, sign * months) : shiftKey(day, sign * value)

function spanOf(from: string, to: string): NightSpan | undefined {
  const nights = daysBetween(from, to)
  return nights > 0 && nights <= MOST_NIGHTS ? {from, to} : undefined
}

/** The nights that the days of a sentence mean. */
function nightsIn(
  {mentions, length, more, isOpen, isWrong}: Times,
  now: Date,
  {from, to}: DaysContext = {},
): SaidNights | undefined {
  const today = localDateKey(now)
  const {start, end} = endsOf(mentions)
  if (isWrong) return undefined
  if (!start && !end) {
    if (!length || isOpen) return undefined
    const last = more && from && to ? shiftedBy(to, length, more) : undefined
    return from && last
      ? spanOf(from, last)
      : spanOf(from ?? today, shiftedBy(from ?? today, length))
  }
  // "1 night, leaving Sunday" begins on Saturday.
  const leaving = !start && length && end?.day ? daysOf(end.day, today)?.from : undefined
  const arrival = leaving && shiftedBy(leaving, length!, -1)
  if (arrival && arrival >= today) return spanOf(arrival, leaving)
  const days = start?.day ? firstOf(start, end, today) : {from: from ?? today, nights: 1}
  if (!days) return undefined
  const first = days.from
  if (length) return spanOf(first, shiftedBy(first, length))
  if (!end?.day)
    return start?.isWeek
      ? {from: first, to: shiftKey(first, 7), isGuess: true}
      : {from: first, to: shiftKey(first, days.nights), ...(days.isGuess && {isGuess: true})}
  const isWith = end.join === 'and' && start?.join !== 'from'
  // "Tonight and tomorrow": both are seen from today.
  const isNextTwice = 'isNext' in end.day && start?.day && 'isNext' in start.day && start.day.isNext
  const isWeeksTwice = 'weeks' in end.day && start?.day && 'weeks' in start.day
  // "From Friday to next Sunday" is said today, too.
  const isNext = 'weekday' in end.day && end.day.isNext
  const next = isNext ? daysOf(end.day, today)?.from : undefined
  const isSame = isNextTwice || isWeeksTwice || isNext
  const endDay = isSame ? {...end.day, isNext: false, weeks: 0} : end.day
  const seen = daysOf(endDay, 'in' in end.day ? today : shiftKey(first, 1))?.from
  const last = next && next > first ? next : seen
  if (!last || last < first || (last === first && !isWith)) return undefined
  if (daysBetween(first, last) > LONGEST) return undefined
  return {from: first, to: isWith ? shiftKey(last, 1) : last}
}

/** The first day of some. It lies in the month of the last one where it has none itself. */
function firstOf({day}: Mention, end: Mention | undefined, today: string): Days | undefined {
  const first = day!
  const last = end?.day
  const isOpen = 'day' in first && !first.month && last && 'day' in last && last.month
  if (!isOpen) return daysOf(first, today)
  const month = first.day < last.day ? last.month! : ((last.month! + 10) % 12) + 1
  const year = last.year && month > last.month! ? last.year - 1 : last.year
  const days = daysOf({day: first.day, month, ...(year && {year})}, today)
  // "Du 28 au 3 janvier", said on the 30th, is over, and not in a year.
  const leaving = daysOf(last, today)
  return days && leaving && days.from <= leaving.from ? days : undefined
}

/** The nights of a sentence, taken out of it. */
export function readNights(sentence: Sentence, now: Date, context?: DaysContext) {
  const isRepeated = takeRepeats(sentence, true)
  const days = daysIn(sentence, now)
  const nights = isRepeated ? undefined : nightsIn(days, now, context)
  const isSaid = isRepeated || days.isOpen || days.mentions.length > 0 || days.length !== undefined
  const value = nights && days.isGuess ? {...nights, isGuess: true} : nights
  const heard: Heard<SaidNights> | undefined = value && {value, at: days.at}
  return {nights: heard, isOpen: isSaid && !nights}
}
