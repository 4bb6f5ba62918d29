import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {DAY, MINUTE} from '@/base/time'
import {minutesInTz} from '@/lib/bookings/calendar'
import {dateFromKey, localDateKey, parseLocalDate} from '@/lib/days'
import {readAmountCents} from '@/lib/quotes/amount'
import type {QuoteInput, QuoteRequest} from '@/lib/quotes/api/quotes'
import {isAcceptedUnbooked} from '@/lib/quotes/quotes'

export const FILTERS = ['all', 'new', 'quoted', 'booked', 'closed'] as const
export type QuoteFilter = (typeof FILTERS)[number]

type Standing = Pick<QuoteRequest, 'status' | 'bookingId'>

export function matchesFilter(request: Standing, filter: string): boolean {
  const {status, bookingId} = request
  switch (filter) {
    case 'all':
      return true
    case 'new':
      return status === 'requested'
    case 'quoted':
      return status === 'quoted' || isAcceptedUnbooked(request)
    case 'booked':
      return status === 'accepted' && Boolean(bookingId)
    case 'closed':
      return ['declined', 'expired', 'cancelled'].includes(status)
    default:
      return false
  }
}

/** How a request stands, for whoever was asked. */
export function sellerQuoteStatus(request: Standing, i18n: I18n) {
  switch (request.status) {
    case 'requested':
      return {label: i18n._(msg`Waiting for your price`), tone: 'warning'} as const
    case 'quoted':
      return {label: i18n._(msg`Price sent`), tone: 'accent'} as const
    case 'accepted':
      return isAcceptedUnbooked(request)
        ? ({label: i18n._(msg`Accepted, not paid yet`), tone: 'accent'} as const)
        : ({label: i18n._(msg`Booked`), tone: 'positive'} as const)
    case 'declined':
      return {label: i18n._(msg`Declined`), tone: 'muted'} as const
    case 'expired':
      return {label: i18n._(msg`Expired`), tone: 'muted'} as const
    default:
      return {label: i18n._(msg`Withdrawn`), tone: 'muted'} as const
  }
}

/** The days of a stay, which needs no other start. */
export function stayOf({details}: Pick<QuoteRequest, 'details'>) {
  const from = details?.date_from
  const to = details?.date_to
  return typeof from === 'string' && typeof to === 'string' ? {from, to} : undefined
}

const isDay = (text: string) => parseLocalDate(text) !== null

/** What the buyer asked for: a time, or only a day. */
export function askedFor({preferredAt}: Pick<QuoteRequest, 'preferredAt'>) {
  if (!preferredAt) return {}
  if (isDay(preferredAt)) return {day: preferredAt}
  return Number.isNaN(Date.parse(preferredAt)) ? {} : {at: preferredAt}
}

const HALF = 30
/** In minutes after midnight. */
const FIRST = 6 * 60
const LAST = 22 * 60
const USUAL = 9 * 60

/**
 * Every half hour of a day at which something can begin, as instants. It is a day of the phone, and nobody is sent anywhere
 * at night by the clocks of the place, which `timeZone` names where they are others.
 */
export function startsOn(day: string, timeZone?: string): string[] {
  const midnight = dateFromKey(day)
  midnight.setHours(0)
  const starts = Array.from({length: (24 * 60) / HALF}, (_, half) => {
    const start = new Date(midnight)
    start.setMinutes(half * HALF)
    return start.toISOString()
  })
  // Where clocks are put forward, two of them are one.
  return [...new Set(starts)].filter(start => {
    const minutes = minutesInTz(start, timeZone)
    return minutes >= FIRST && minutes <= LAST
  })
}

/** A day that is picked begins at nine, or as soon as that is still ahead. */
export function usualStart(day: string, now = Date.now(), timeZone?: string): string {
  const starts = startsOn(day, timeZone)
  const isNine = (start: string) => {
    const late = minutesInTz(start, timeZone) - USUAL
    return late >= 0 && late < HALF
  }
  const nine = starts.find(isNine) ?? starts[0]!
  if (Date.parse(nine) > now) return nine
  return starts.find(start => Date.parse(start) > now + HALF * MINUTE) ?? nine
}

/** The day of an instant, on this phone. */
export const dayOf = (instant: string) => localDateKey(new Date(instant))

export const VALIDITIES = [1, 3, 7, 14]

export interface QuoteDraft {
  amount: string
  currency: string
  note: string
  validDays: number
  /** A start that the seller proposes. */
  proposedAt?: string
}

type Problems = {amount?: true; time?: 'missing' | 'past'}

/** Whether this price stands there: its answer may have been lost. */
export const hasQuote = ({quote, proposedAt}: QuoteRequest, input: QuoteInput) =>
  quote?.amountCents === input.amountCents &&
  quote.currency === input.currency &&
  quote.note === input.note &&
  quote.validUntil === input.validUntil &&
  proposedAt === input.proposedAt

/** What is sent to the buyer, or what is wrong with it. */
export function quoteFrom(
  {amount, currency, note, validDays, proposedAt}: QuoteDraft,
  request: Pick<QuoteRequest, 'preferredAt' | 'details'>,
  now = Date.now(),
): {input: QuoteInput} | {problems: Problems} {
  const amountCents = readAmountCents(amount, currency)
  if (amountCents === undefined) return {problems: {amount: true}}
  const isStay = stayOf(request) !== undefined
  const start = Date.parse(proposedAt ?? askedFor(request).at ?? '')
  if (!isStay && !(start > now)) return {problems: {time: proposedAt ? 'past' : 'missing'}}
  return {
    input: {
      amountCents,
      currency,
      note: note.trim() || null,
      validUntil: new Date(now + validDays * DAY).toISOString(),
      proposedAt: isStay ? null : (proposedAt ?? null),
    },
  }
}

/** A price can be valid for longer than until the time that it is for. */
export const isTooLate = (
  request: Pick<QuoteRequest, 'preferredAt' | 'proposedAt' | 'details'>,
  now = Date.now(),
) =>
  !request.details?.date_from && Date.parse(request.proposedAt ?? askedFor(request).at ?? '') <= now
