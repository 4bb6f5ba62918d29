import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {DAY} from '@/base/time'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {listComma} from '@/lib/strings/text'
import type {Translate} from './words'

type Rule = Pick<AvailabilityRule, 'ruleType' | 'weekday' | 'startTime' | 'endTime'>

/** Monday first. */
const WEEK = [1, 2, 3, 4, 5, 6, 0]
/** A Sunday. */
const SUNDAY = Date.UTC(2024, 0, 7, 12)

/** A shorter run of days is listed. */
const SHORTEST_RANGE = 3

export const weekdayShort = (weekday: number) =>
  i18n.date(new Date(SUNDAY + weekday * DAY), {weekday: 'short', timeZone: 'UTC'})

/** Without its seconds. */
export const formatClock = (time: string) => time.split(':').slice(0, 2).join(':')

/** No line breaks between them. */
const range = (from: string, to: string, word: string) =>
  inReadingOrder(`${from}\u00A0${word}\u2060\u00A0${to}`)

/** The hours of a week in a few words; null where there are none. */
export function summarizeWeek(
  rules: readonly Rule[] | undefined,
  translate: Translate,
  isRTL: boolean,
): string | null {
  const byDay = new Map<number, Rule[]>()
  for (const rule of rules ?? []) {
    if (rule.ruleType !== 'weekly' || rule.weekday === null) continue
    byDay.set(rule.weekday, [...(byDay.get(rule.weekday) ?? []), rule])
  }
  const days = WEEK.filter(day => byDay.has(day))
  if (!days.length) return null
  const timesOf = (day: number) =>
    byDay.get(day)!.toSorted((a, b) => (a.startTime < b.startTime ? -1 : 1))
  const signature = (day: number) =>
    timesOf(day)
      .map(({startTime, endTime}) => `${startTime}-${endTime}`)
      .join(',')

  const runs: number[][] = []
  for (const day of days) {
    const run = runs.at(-1)
    const follows = run && WEEK.indexOf(day) === WEEK.indexOf(run.at(-1)!) + 1
    if (follows) run.push(day)
    else runs.push([day])
  }
  const separator = listComma(isRTL)
  const word = translate(msg({message: '–', context: 'From one day or hour to another'}))
  const daysText = runs
    .map(run =>
      run.length >= SHORTEST_RANGE
        ? `${weekdayShort(run[0])} ${word} ${weekdayShort(run.at(-1)!)}`
        : run.map(weekdayShort).join(separator),
    )
    .join(separator)

  if (!days.every(day => signature(day) === signature(days[0]))) {
    return daysText + separator + translate(msg`at different hours`)
  }
  const hours = timesOf(days[0]).map(({startTime, endTime}) =>
    range(formatClock(startTime), formatClock(endTime), word),
  )
  return [daysText, ...hours].join(separator)
}
