import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {isRecord} from '@/base/values'
import {fieldOf, numberOf, type Wire} from '@/lib/api/mirvak/wire'
import {formatDuration} from '@/lib/bookings/durations'
import {parseLocalDate} from '@/lib/days'
import type {FocusedDashboardData, FocusedRow} from './result'

const MOST_ROWS = 5
/** How the backend writes a length: "54m", "1h 5m". */
const LENGTH = /^(?:(\d+)h)? ?(?:(\d+)m)?$/

/** A field as text, just as it came; only what is missing is replaced. */
export function told(entry: Wire, name: string, otherwise: string): string {
  const value = fieldOf(entry, name)
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : otherwise
}

export interface Language {
  i18n: Pick<I18n, 'number' | 'date'>
  _: (label: MessageDescriptor) => string
}

/** What a reply says, in the forms that dashboards use. Figures are neither rounded nor grouped. */
export function figuresOf(reply: Wire, {i18n, _}: Language) {
  const text = (name: string, otherwise: string) => told(reply, name, otherwise)
  const count = (name: string) => text(name, '0')
  const amount = (name: string) => numberOf(fieldOf(reply, name)) ?? 0
  const currency = text('currency', 'USD')
  const entries = (name: string): Wire[] => {
    const list = fieldOf(reply, name)
    return Array.isArray(list) ? list.filter(isRecord) : []
  }
  return {
    _,
    text,
    count,
    amount,
    currency,
    entries,
    percent: (name: string) => `${count(name)}%`,
    money: (name: string) => `${count(name)} ${currency}`,
    fraction: (part: string, whole: string) => `${count(part)}/${count(whole)}`,
    length(name: string) {
      const written = text(name, '')
      if (!written) return _(msg`0m`)
      const [isLength, hours = 0, minutes = 0] = LENGTH.exec(written) ?? []
      return isLength ? formatDuration(Number(hours) * 60 + Number(minutes), {_}) : written
    },
    ratio: (name: string) => `${count(name)}x`,
    grouped: (name: string) => i18n.number(amount(name)),
    isSet: (name: string) => Boolean(fieldOf(reply, name)),
    day(name: string, otherwise: string) {
      const written = text(name, '')
      const date = parseLocalDate(written) ?? new Date(written)
      return Number.isNaN(date.getTime()) ? otherwise : i18n.date(date)
    },
    /** Entries that name themselves. */
    rows: (name: string, most = MOST_ROWS): FocusedRow[] =>
      entries(name)
        .slice(0, most)
        .map(entry => ({label: told(entry, 'label', ''), value: told(entry, 'value', '')})),
  }
}

type Figures = ReturnType<typeof figuresOf>
/** Turns a reply into what is shown of it. */
export type Dashboard = (figures: Figures) => FocusedDashboardData
