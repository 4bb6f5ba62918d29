import {dateFromKey, localDateKey, shiftKey} from '@/lib/days'
import {BEGIN, COUNT, END, readCount, tidy} from './counts'

export interface NightSpan {
  /** The first night. */
  from: string
  /** The day of leaving. */
  to: string
}

const MOST_NIGHTS = 59
const [FRIDAY, SATURDAY] = [5, 6]

/** Latin words stand for themselves, Arabic ones may have something written before them. */
const wordsOf = (latin: string, arabic: string) =>
  new RegExp(`(?:${BEGIN}(?:${latin})|${arabic})${END}`, 'u')

const TONIGHT = wordsOf('tonight|ce soir', 'الليله')
const TOMORROW = wordsOf('tomorrow|demain', 'غدا|بكره')
const AFTER_TOMORROW = wordsOf('day after tomorrow|apr[eè]s[- ]demain', 'بعد (?:(?:ال)?غدا?|بكره)')
const NEXT_WEEKEND = wordsOf(
  'next week-?end|week-?end prochain',
  '(?:الويكند|نهايه الاسبوع) (?:القادم|المقبل|الجاي)ه?',
)
const WEEKEND = wordsOf('(?:this |ce )?week-?end', 'الويكند|نهايه الاسبوع')
const NIGHTS = new RegExp(`${COUNT}\\s*(?:(?:nights?|nuits?)${END}|ليالي|ليال|ليله)`, 'u')
const TWO_NIGHTS = /ليلتين|ليلتان/u
/** Sunday first. */
const WEEKDAYS = [
  wordsOf('sunday|dimanche', 'الاحد'),
  wordsOf('monday|lundi', 'الاثنين|الاتنين'),
  wordsOf('tuesday|mardi', 'ال[ثت]لا(?:[ثت]اء?|ت)'),
  wordsOf('wednesday|mercredi', 'الاربعا?ء?'),
  wordsOf('thursday|jeudi', 'الخميس'),
  wordsOf('friday|vendredi', 'الجمعه'),
  wordsOf('saturday|samedi', 'السبت'),
]

export interface NightsContext {
  /** The day from which counted nights start. */
  from?: string
}

/** The nights that somebody speaks of, with the pattern that found them. */
export function nightsOf(text: string, now: Date, {from}: NightsContext = {}) {
  const words = tidy(text)
  const count = countOf(words)
  const day = dayOf(words, now)
  if (day) return spanOf(day.from, count?.nights ?? day.nights, day.hit)
  return count && spanOf(from ?? localDateKey(now), count.nights, count.hit)
}

const spanOf = (from: string, nights: number, hit: RegExp) => ({
  ...{from, to: shiftKey(from, nights), hit},
})

function countOf(words: string) {
  const [, said] = NIGHTS.exec(words) ?? []
  if (!said) return TWO_NIGHTS.test(words) ? {nights: 2, hit: TWO_NIGHTS} : undefined
  const nights = readCount(said)
  return nights >= 1 && nights <= MOST_NIGHTS ? {nights, hit: NIGHTS} : undefined
}

/** The day that is named, and how many nights it means by itself. */
function dayOf(words: string, now: Date) {
  const today = localDateKey(now)
  const weekday = dateFromKey(today).getDay()
  const coming = (day: number) => shiftKey(today, (day - weekday + 7) % 7)
  if (TONIGHT.test(words)) return {from: today, nights: 1, hit: TONIGHT}
  if (AFTER_TOMORROW.test(words)) {
    return {from: shiftKey(today, 2), nights: 1, hit: AFTER_TOMORROW}
  }
  if (TOMORROW.test(words)) return {from: shiftKey(today, 1), nights: 1, hit: TOMORROW}
  if (NEXT_WEEKEND.test(words)) {
    return {from: shiftKey(coming(FRIDAY), 7), nights: 2, hit: NEXT_WEEKEND}
  }
  if (WEEKEND.test(words)) {
    if (weekday === SATURDAY) return {from: today, nights: 1, hit: WEEKEND}
    return {from: coming(FRIDAY), nights: 2, hit: WEEKEND}
  }
  const named = WEEKDAYS.findIndex(pattern => pattern.test(words))
  return named < 0 ? undefined : {from: coming(named), nights: 1, hit: WEEKDAYS[named]!}
}
