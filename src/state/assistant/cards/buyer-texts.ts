import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {dayAndTime, formatBookingDay, formatBookingTime} from '@/lib/bookings/when'
import {dateFromKey} from '@/lib/days'
import {sellerStatusOf} from '@/lib/orders/sale'
import {labelOf, ORDER_LABELS, SELLER_LABELS} from '@/lib/shop/market/order-status'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {isolated} from '@/lib/strings/text'
import {todayIn} from '@/state/assistant/tools/clock'

/** What is there of it, in one line. */
export const joined = (parts: readonly (string | false | undefined)[], by = ' · ') =>
  parts.filter(Boolean).join(by)

export const sellerLine = ({
  sellerName,
  sellerHandle,
}: {
  sellerName?: string
  sellerHandle?: string
}) => sellerName?.trim() || (sellerHandle ? isolated(`@${sellerHandle}`) : '')

/** "Thursday, 24 December, 15:00 – 15:30", or two days for what goes on longer. */
export function spanText(
  startsAt: string | undefined,
  endsAt: string | undefined,
  locale: string,
  timeZone?: string,
): string {
  const from = startsAt ?? ''
  const to = endsAt ?? ''
  const [day, last] = [from, to].map(iso => formatBookingDay(iso, locale, timeZone))
  const time = formatBookingTime(from, locale, timeZone)
  if (!day) return ''
  if (!last) return dayAndTime(day, time, locale)
  return day === last
    ? dayAndTime(
        day,
        inReadingOrder(`${time} – ${formatBookingTime(to, locale, timeZone)}`),
        locale,
      )
    : inReadingOrder(`${day} – ${last}`)
}

/** "Thursday, 24 December", or two days. */
export function daysText(first: string, last: string, locale: string): string {
  const days = [first, last].map(key => formatBookingDay(`${key}T12:00`, locale))
  return inReadingOrder([...new Set(days)].join(' – '))
}

const DAY = {weekday: 'long', day: 'numeric', month: 'long'} as const

/** The day of free times, in the zone in which they are told. */
export function dayTitle(i18n: I18n, date = '', timeZone = 'UTC'): string {
  if (date && date === todayIn(timeZone)) return i18n._(msg`Today`)
  const day = dateFromKey(date)
  return Number.isNaN(day.getTime()) ? date : i18n.date(day, DAY)
}

type Tone = 'accent' | 'positive' | 'negative' | 'muted'

interface StatusWord {
  word: string
  tone?: Tone
}

const spaced = (status = ''): StatusWord => ({word: status.replaceAll('_', ' ')})

const ORDERS: {[status: string]: Tone} = {
  pending: 'accent',
  paid: 'accent',
  confirmed: 'accent',
  shipped: 'accent',
  delivered: 'positive',
  completed: 'positive',
  cancelled: 'muted',
  refunded: 'muted',
  partially_refunded: 'muted',
  disputed: 'negative',
}

export function orderStatusWord(i18n: I18n, status?: string): StatusWord {
  if (!status || !Object.hasOwn(ORDER_LABELS, status)) return spaced(status)
  return {word: i18n._(ORDER_LABELS[status as keyof typeof ORDER_LABELS]), tone: ORDERS[status]}
}

/** The same, as the seller of it would say it. Nobody tells here when it was confirmed. */
export function sellerStatusWord(i18n: I18n, told: string): string {
  const status = sellerStatusOf({status: told, confirmedAt: told})
  const label = labelOf(SELLER_LABELS, status)
  return label ? i18n._(label) : spaced(status).word
}

const RIDES: {[status: string]: [MessageDescriptor, Tone]} = {
  open: [msg({message: 'Searching', context: 'A ride without a driver'}), 'accent'],
  matched: [msg`On its way`, 'accent'],
  cancelled: [msg`Cancelled`, 'muted'],
  expired: [msg({message: 'Expired', context: 'A ride without a driver'}), 'muted'],
}

export function rideStatusWord(i18n: I18n, status?: string): StatusWord {
  if (!status || !Object.hasOwn(RIDES, status)) return spaced(status)
  const [label, tone] = RIDES[status]
  return {word: i18n._(label), tone}
}
