import type {I18n} from '@lingui/core'
import {localDateKey, shiftKey} from '@/lib/days'
import {twoDigits} from '@/lib/strings/clock'
import {whenWords} from '@/screens/shop/Market/words'

/** "Today at 20:30", "Sat 26 Dec · 20:30" */
export const whenOf = (startsAt: string, i18n: I18n, now: Date) =>
  whenWords(startsAt, words => i18n._(words), now)

/** The half hours of a day that are still to come, as "20:30:00". */
export function timesOf(day: string, now = new Date()): string[] {
  return Array.from({length: 48}, (_, at) => {
    const hour = twoDigits(Math.floor(at / 2))
    return `${hour}:${at % 2 ? '30' : '00'}:00`
  }).filter(time => Date.parse(`${day}T${time}`) > now.getTime())
}

/** The first day that still has a time. */
export function firstDay(now: Date): string {
  const today = localDateKey(now)
  return timesOf(today, now).length ? today : shiftKey(today, 1)
}

/** The evening is when people watch; late in the evening it is the next half hour. */
export function usualTime(day: string, now = new Date()): string | undefined {
  const times = timesOf(day, now)
  return times.find(time => time >= '20:00:00') ?? times[0]
}
