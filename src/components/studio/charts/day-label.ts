import type {I18n} from '@lingui/core'

const DAY = /^(\d{4})-(\d{2})-(\d{2})/

/** "1 March" for the calendar day that a text begins with, wherever the phone is. */
export function dayLabel(date: string, i18n: Pick<I18n, 'date'>): string {
  const [, year, month, day] = DAY.exec(date)?.map(Number) ?? []
  if (year === undefined || month === undefined || day === undefined) return date
  return i18n.date(new Date(Date.UTC(year, month - 1, day)), {
    day: 'numeric',
    month: 'short',
    timeZone: 'UTC',
  })
}
