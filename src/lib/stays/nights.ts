import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {dateFromKey, daysBetween, localDateKey, shiftKey} from '@/lib/days'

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

const formatters = new Map<string, Intl.DateTimeFormat>()

function dayWord(locale: string, key: string): string {
  let formatter = formatters.get(locale)
  if (!formatter) {
    formatter = new Intl.DateTimeFormat(locale, {day: 'numeric', month: 'short'})
    formatters.set(locale, formatter)
  }
  // A day stays in one line.
  return formatter.format(dateFromKey(key)).replaceAll(' ', '\u00A0')
}

/** "25 Dec – 27 Dec" */
export function nightsWord(
  translate: (message: MessageDescriptor) => string,
  locale: string,
  nights: Nights,
): string {
  const [from, to] = [nights.from, nights.to].map(day => dayWord(locale, day))
  return translate(msg({message: `${from} – ${to}`, comment: 'From one day to another'}))
}
