import {dateFromKey, keysBetween, localDateKey, shiftKey} from '@/lib/days'
import {A_NIGHT, BEGIN, COUNT, END, MONEY, readCount, tidy} from './counts'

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
const TOMORROW = wordsOf('tomorrow|demain', 'غدا|الغد|بكره')
const AFTER_TOMORROW = wordsOf('day after tomorrow|apr[eè]s[- ]demain', 'بعد (?:(?:ال)?غدا?|بكره)')
const NEXT_WEEKEND = wordsOf(
  'next week-?end|week-?end prochain',
  '(?:الويكند|نهايه الاسبوع) (?:القادم|المقبل|الجاي)ه?',
)
const WEEKEND = wordsOf('(?:this |ce )?week-?end', 'الويكند|نهايه الاسبوع')
const NIGHTS = new RegExp(`${COUNT}\\s*(?:(?:nights?|nuits?)${END}|ليالي|ليال|ليله)`, 'u')
const TWO_NIGHTS = /ليلتين|ليلتان/u
/** Sunday first. Arabic writes "for the" and "to the" as one word with the day, and "سوق الأحد" is a place. */
const WEEKDAYS = (
  [
    ['sunday|dimanche', 'احد'],
    ['monday|lundi', 'ا[ثت]نين'],
    ['tuesday|mardi', '[ثت]لا(?:[ثت]اء?|ت)'],
    ['wednesday|mercredi', 'اربعا?ء?'],
    ['thursday|jeudi', 'خميس'],
    ['friday|vendredi', 'جمعه'],
    ['saturday|samedi', 'سبت'],
  ] as const
).map(([latin, arabic]) => wordsOf(latin, `(?<!${BEGIN}[بفلو]?سوق )(?:ال|لل)${arabic}`))
/** January first. */
const MONTHS = (
  [
    ['jan(?:uary|v(?:ier)?)?', 'يناير'],
    ['feb(?:ruary)?|f[eé]vr(?:ier)?', 'فبراير'],
    ['mar(?:ch|s)?', 'مارس'],
    ['apr(?:il)?|avr(?:il)?', 'ابريل'],
    ['may|mai', 'مايو?'],
    ['june?|juin', 'يوني[وه]'],
    ['july?|juil(?:let)?', 'يوليوز?'],
    ['aug(?:ust)?|ao[uû]t', 'اغسطس|غشت'],
    ['sept?(?:emb(?:er|re))?', 'سبتمبر|شتنبر'],
    ['oct(?:ob(?:er|re))?', 'اكتوبر'],
    ['nov(?:emb(?:er|re))?', 'نوفمبر|نونبر'],
    ['d[eé]c(?:emb(?:er|re))?', 'ديسمبر|دجنبر'],
  ] as const
).map(([latin, arabic]) => wordsOf(latin, `${BEGIN}(?:${arabic})`))
const oneOf = (days: readonly RegExp[]) => `(?:${days.map(({source}) => source).join('|')})`
/** "From 25 €", "from 1 200 dh", "from 30 a night". */
const PRICE = `[.,]\\d|\\s\\d{3}${END}|\\s*(?:(?:${MONEY})${END}|${A_NIGHT})`
/** "From the 12th", "from the 12th of April". "من" alone also stands in "من فضلك", please. */
const FROM_DATE = new RegExp(
  [
    `${BEGIN}(?:from(?: the)?|du|من(?: يوم)?) `,
    `(0?[1-9]|[12]\\d|3[01])(?:st|nd|rd|th|er)?${END}(?!${PRICE})`,
    `(?: (?:of )?${oneOf(MONTHS)})?`,
  ].join(''),
  'u',
)
/** From any day on, each date comes within so many. */
const MOST_DAYS = 366
const TODAY = wordsOf("today|aujourd'hui", `${BEGIN}اليوم`)
const WEEKDAY = oneOf(WEEKDAYS)
const FIRST_DAY = oneOf([FROM_DATE, TODAY, TONIGHT, TOMORROW, WEEKEND, ...WEEKDAYS])
/** "Until Sunday", "Friday to Sunday", "Friday - Sunday". In "change it to Friday" nothing ends. */
const UP_TO = [
  `${BEGIN}(?:till|until|through|jusqu'(?:au|à)|حتي) `,
  `${BEGIN}(?:to|au|à|الي) (?<=${FIRST_DAY}.*)`,
  `(?<=${WEEKDAY}) ?(?:[-–] ?|(?=لل))`,
].join('|')
/** The day of leaving, with what makes it one. */
const UNTIL = new RegExp(`(?:${UP_TO})(?:(?:يوم|نهار) )?${WEEKDAY}`, 'u')

export interface NightsContext {
  /** The day from which counted nights start. */
  from?: string
}

/** The nights that somebody speaks of, with the pattern that found them. */
export function nightsOf(text: string, now: Date, {from}: NightsContext = {}) {
  const words = tidy(text)
  const day = dayOf(words.replace(UNTIL, ' '), now) ?? dateOf(words, now)
  const first = day?.from ?? from ?? localDateKey(now)
  const said = countOf(words) ?? untilOf(words, first) ?? day
  return said && {from: first, to: shiftKey(first, said.nights), hit: (day ?? said).hit}
}

function countOf(words: string) {
  const [, said] = NIGHTS.exec(words) ?? []
  if (!said) return TWO_NIGHTS.test(words) ? {nights: 2, hit: TWO_NIGHTS} : undefined
  const nights = readCount(said)
  return nights >= 1 && nights <= MOST_NIGHTS ? {nights, hit: NIGHTS} : undefined
}

/** The nights up to the day of leaving. From a Saturday to a Saturday is a week. */
function untilOf(words: string, from: string) {
  const [until] = UNTIL.exec(words) ?? []
  if (!until) return undefined
  const days = WEEKDAYS.findIndex(pattern => pattern.test(until)) - dateFromKey(from).getDay()
  return {nights: (days + 7) % 7 || 7, hit: UNTIL}
}

/** The next day of that date, where a day of leaving makes it one: "from 12" can be many things. */
function dateOf(words: string, now: Date) {
  const [said, date] = (UNTIL.test(words) && FROM_DATE.exec(words)) || []
  if (!said) return undefined
  const month = MONTHS.findIndex(pattern => pattern.test(said)) + 1
  const today = localDateKey(now)
  const from = keysBetween(today, shiftKey(today, MOST_DAYS)).find(key => {
    const [, itsMonth, day] = key.split('-').map(Number)
    return day === Number(date) && (!month || itsMonth === month)
  })
  return from ? {from, nights: 1, hit: FROM_DATE} : undefined
}

/** The day that is named, and how many nights it means by itself. */
export function dayOf(words: string, now: Date) {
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
