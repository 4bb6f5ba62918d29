import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {dateFromKey, daysBetween, localDateKey, shiftKey} from '@/lib/days'
import {roundTo} from '@/lib/numbers/write'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {dateFormat} from '@/locale/date-format'
import {dateLocale} from '@/locale/helpers'

/** The first night, and the day of leaving. */
export interface Nights {
  from: string
  to: string
}

/** As long as nobody has chosen any: the night of tomorrow. */
export function tomorrowsNight(now = new Date()): Nights {
  const from = shiftKey(localDateKey(now), 1)
  return {from, to: shiftKey(from, 1)}
}

export const countNights = ({from, to}: Nights): number => daysBetween(from, to)

/** What these nights cost; nothing as long as none are chosen. */
export const sumOfNights = ({price}: {price: number | null}, nights: Nights | undefined): number =>
  nights && price ? roundTo(price * countNights(nights)) : 0

const STYLES = {
  date: {day: 'numeric', month: 'short'},
  weekday: {weekday: 'long'},
} as const

/** A day by its date, or by its name in the week. */
export function dayWord(locale: string, key: string, style: keyof typeof STYLES = 'date'): string {
  const format = dateFormat(dateLocale(locale), STYLES[style])
  // A day stays in one line.
  return format.format(dateFromKey(key)).replaceAll(' ', '\u00A0')
}

/** "25 Dec – 27 Dec" */
export function nightsWord(
  translate: (message: MessageDescriptor) => string,
  locale: string,
  nights: Nights,
): string {
  const [from, to] = [nights.from, nights.to].map(day => dayWord(locale, day))
  return inReadingOrder(
    translate(msg({message: `${from} – ${to}`, comment: 'From one day to another'})),
  )
}
