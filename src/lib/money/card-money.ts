import {trimmedOrNull} from '@/base/values'
import {readWire} from '@/lib/api/mirvak/wire'
import {dateFormat} from '@/locale/date-format'
import {DATE_LOCALES, messageLang} from '../orders/message-language'
import {codeOf, listOf, numberOf, readAll} from './wire'

/** How sellers are paid by hand, in the order in which they are listed. */
export const PAYOUT_METHODS = [
  'mobile_money',
  'bank_transfer',
  'wise',
  'cash',
  'western_union',
  'moneygram',
  'hawala',
  'other',
] as const

type PayoutMethodName = (typeof PAYOUT_METHODS)[number]

export const payoutMethodOf = (value?: string | null): PayoutMethodName | null =>
  PAYOUT_METHODS.find(method => method === value) ?? null

export interface CardPayout {
  id: string
  amount: number
  currency: string
  /** It was paid out. */
  done: boolean
  method: string | null
  provider: string | null
  reference: string | null
  date: string | null
}

/** What buyers paid a seller by card, in one currency. Nothing of it is computed here. */
export interface CardMoney {
  currency: string
  owed: number
  available: number
  inFlight: number
  paid: number
  /** A calendar day, such as "2025-03-07". */
  nextPaymentOn: string | null
  payouts: CardPayout[]
}

function payoutOf(value: unknown): CardPayout | undefined {
  const raw = readWire(value)
  const amount = numberOf(raw?.amount)
  const currency = codeOf(raw?.currency)
  const status = raw?.status
  if (!raw || amount === undefined || !currency || !trimmedOrNull(status)) return undefined
  const done = status === 'completed'
  const date = trimmedOrNull(raw.date)
  return {
    id: ['string', 'number'].includes(typeof raw.id) ? String(raw.id) : '',
    amount,
    currency,
    done,
    method: trimmedOrNull(raw.method),
    provider: trimmedOrNull(raw.provider),
    reference: done ? trimmedOrNull(raw.reference) : null,
    date: date && !Number.isNaN(Date.parse(date)) ? date : null,
  }
}

function lineOf(value: unknown): CardMoney | undefined {
  const raw = readWire(value)
  const rows = listOf(raw?.payouts)
  if (!raw || !rows) return undefined
  const {nextPaymentOn} = raw
  const currency = codeOf(raw.currency)
  const amounts = readAll([raw.owed, raw.available, raw.inFlight, raw.paid], numberOf)
  const payouts = readAll(rows, payoutOf)
  const isDay = typeof nextPaymentOn === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(nextPaymentOn)
  if (!currency || !amounts || !payouts || !(isDay || nextPaymentOn === null)) return undefined
  const [owed, available, inFlight, paid] = amounts
  return {currency, owed, available, inFlight, paid, nextPaymentOn, payouts}
}

/** The lines of a reply; null when any part of it is malformed: half a sum is worse than none. */
export function cardMoneyOf(raw: unknown): CardMoney[] | null {
  const byCurrency = listOf(readWire(raw)?.byCurrency)
  const lines = byCurrency && readAll(byCurrency, lineOf)
  if (!lines) return null
  return lines.filter(
    ({owed, paid, inFlight, payouts}) => owed || paid || inFlight || payouts.length,
  )
}

/** A payment's day in words, the same in every time zone. */
export function payDayText(day: Date | string, locale: string): string {
  const isDay = typeof day === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(day)
  const instant = new Date(isDay ? `${day}T12:00:00Z` : day)
  if (Number.isNaN(instant.getTime())) return ''
  const lang = messageLang(locale)
  const length = lang === 'fr' ? 'long' : 'short'
  try {
    return dateFormat(DATE_LOCALES[lang], {
      weekday: length,
      day: 'numeric',
      month: length,
      timeZone: 'UTC',
    }).format(instant)
  } catch {
    return instant.toISOString().slice(0, 10)
  }
}
