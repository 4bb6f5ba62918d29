/*
 * Talks to the backend about requests for a price, from asking through pricing to accepting,
 * declining or withdrawing, and turns the replies into one shape for the app. Outgoing bodies are
 * built field by field in snake_case; replies go through `unwrap` and then, for a request, through
 * `quoteRequestToCamel`, which accepts several spellings of a field. An acceptance has its own
 * reader, `readAcceptance`, because it can end in a booking, in a hold or in neither. Nothing is
 * remembered between calls, and the client is a last parameter so that a caller can pass its own.
 */
import {currency as readCurrency} from '@/atproto/lexicon/read'
import {isStrangeRefusal} from '@/base/fetch-within'
import {isRecord, textOrNull} from '@/base/values'
import {type ApiEnvelope, getMirvakApiClient, MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {fieldOf, firstOf, idOf, numberOf, objectOf, textsOf, type Wire} from '@/lib/api/mirvak/wire'
import {type BookingAddress, parseAddress, withPoint} from '@/lib/bookings/api/address'
import {type Booking, bookingToCamel} from '@/lib/bookings/api/record'
import {COMMERCE} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/quote-requests`
const place = (id: string) => `${PATH}/${idInPath(id)}`

type QuoteStatus = 'requested' | 'quoted' | 'accepted' | 'declined' | 'expired' | 'cancelled'

/** What a seller asks for a job. */
export interface Quote {
  amountCents: number
  /**
   * "USD" where neither the quote, the request nor the service gives a readable currency.
   */
  currency: string
  note: string | null
  validUntil: string | null
  quotedAt: string | null
}

/** Somebody asks a seller what a job would cost. */
export interface QuoteRequest {
  id: string
  /**
   * Empty when the reply has none, as are both DIDs; only a missing `id` makes the reader throw.
   */
  serviceId: string
  serviceTitle: string | null
  /**
   * Unlike the currency of a quote this has no default, so it stays null when nothing names one.
   */
  serviceCurrency: string | null
  sellerDid: string
  sellerHandle: string | null
  sellerDisplayName: string | null
  sellerAvatar: string | null
  customerDid: string
  customerName: string | null
  customerEmail: string | null
  customerPhone: string | null
  customerHandle: string | null
  customerDisplayName: string | null
  customerAvatar: string | null
  description: string
  photos: string[]
  address: BookingAddress | null
  /**
   * An instant or a day alone, because `preferred_date` is read into it as well.
   */
  preferredAt: string | null
  /** The time that the seller proposes. */
  proposedAt: string | null
  partySize: number | null
  /** Also the days of a stay, as `date_from` and `date_to`. */
  details: Wire | null
  status: QuoteStatus
  quote: Quote | null
  /** The booking that an accepted quote became. */
  bookingId: string | null
  declineReason: string | null
  /**
   * Empty when the reply has no date; `updatedAt` then falls back to that same empty text.
   */
  createdAt: string
  updatedAt: string
}

/**
 * The keys have to be in lower case, since `normalizeStatus` lowers a name before it looks here.
 * "requested" is absent because it is what an unlisted name becomes.
 */
const STATUSES: Record<string, QuoteStatus> = {
  quoted: 'quoted',
  sent: 'quoted',
  priced: 'quoted',
  offered: 'quoted',
  accepted: 'accepted',
  booked: 'accepted',
  converted: 'accepted',
  declined: 'declined',
  rejected: 'declined',
  expired: 'expired',
  cancelled: 'cancelled',
  canceled: 'cancelled',
  withdrawn: 'cancelled',
}

/**
 * "SENT" becomes "sent" and so "quoted". Null, a missing status and a name that the table lacks
 * all end as "requested", so a new backend status needs an entry above to be told apart.
 */
export function normalizeStatus(status: unknown): QuoteStatus {
  const name = String(status ?? 'requested').toLowerCase()
  // A plain lookup would also find inherited names: "constructor" would give a function instead of
  // a status.
  return Object.hasOwn(STATUSES, name) ? STATUSES[name] : 'requested'
}

export const addressOf = (value: unknown) => parseAddress(value, ['text', 'address'])

/**
 * Reads a price from a nested `quote` or from fields on the request itself. The amount decides
 * whether there is a quote at all: without one the result is null, even if a note or a date is
 * there.
 */
function quoteOf(wire: Wire): Quote | null {
  // With no nested object the request stands in for it, so the lookups below work for both shapes.
  const quote = objectOf(wire.quote) ?? wire
  const amountCents = numberOf(fieldOf(quote, 'amountCents') ?? fieldOf(wire, 'quoteAmountCents'))
  if (amountCents === null) return null
  // In order of preference: the currency of the quote, then those of the request, then that of the
  // service. The first that `readCurrency` makes something of wins.
  const currencies = [
    quote.currency,
    fieldOf(wire, 'quoteCurrency'),
    wire.currency,
    wire.service_currency,
  ]
  return {
    amountCents,
    currency: (currencies.map(readCurrency).find(Boolean) as string | undefined) ?? 'USD',
    note: textOrNull(quote.note ?? fieldOf(wire, 'quoteNote')),
    validUntil: textOrNull(
      fieldOf(quote, 'validUntil') ??
        firstOf(wire, 'valid_until', 'quote_valid_until', 'validUntil'),
    ),
    quotedAt: textOrNull(fieldOf(quote, 'quotedAt') ?? fieldOf(wire, 'quotedAt')),
  }
}

/**
 * Throws for anything without an id, so a caller never gets a request that it could not address
 * again. Other missing fields become null, an empty text or, for the status, "requested".
 */
export function quoteRequestToCamel(value: unknown): QuoteRequest {
  // The `??` makes a null id count as a missing one, while an id of 0 still passes.
  if (!isRecord(value) || (value.id ?? undefined) === undefined) {
    throw new MirvakApiError('Not a quote request', 0, 'NETWORK_ERROR')
  }
  const wire = value
  // The service may come nested or not at all; an empty record lets the fallbacks below read it
  // without a check.
  const service = isRecord(wire.service) ? wire.service : {}
  const text = (...names: string[]) => textOrNull(firstOf(wire, ...names))
  const details = objectOf(wire.details)
  // Read ahead of the rest because `updatedAt` falls back to it.
  const createdAt = text('created_at', 'createdAt') ?? ''
  return {
    id: String(wire.id),
    serviceId: idOf(fieldOf(wire, 'serviceId')) ?? '',
    serviceTitle: text('service_title', 'serviceTitle') ?? textOrNull(service.title),
    serviceCurrency:
      text('service_currency', 'serviceCurrency') ??
      textOrNull(service.currency) ??
      text('currency'),
    sellerDid: text('seller_did', 'sellerDid') ?? '',
    sellerHandle: text('seller_handle', 'sellerHandle'),
    sellerDisplayName: text('seller_display_name', 'sellerDisplayName', 'store_name', 'storeName'),
    sellerAvatar: text('seller_avatar', 'sellerAvatar'),
    customerDid: text('customer_did', 'customerDid') ?? '',
    customerName: text('customer_name', 'customerName'),
    customerEmail: text('customer_email', 'customerEmail'),
    customerPhone: text('customer_phone', 'customerPhone'),
    customerHandle: text('customer_handle', 'buyer_handle', 'customerHandle'),
    customerDisplayName: text('customer_display_name', 'buyer_display_name', 'customerDisplayName'),
    customerAvatar: text('customer_avatar', 'buyer_avatar', 'customerAvatar'),
    description: String(wire.description ?? ''),
    photos: textsOf(wire.photos),
    address: withPoint(addressOf(wire.address), wire, [
      ['address_lat', 'addressLat'],
      ['address_lng', 'addressLng'],
    ]),
    preferredAt: text('preferred_at', 'preferredAt', 'preferred_date'),
    proposedAt: text('proposed_at', 'proposedAt'),
    partySize: numberOf(wire.party_size ?? firstOf(details ?? {}, 'party_size', 'guests')),
    details,
    status: normalizeStatus(wire.status),
    quote: quoteOf(wire),
    bookingId: idOf(fieldOf(wire, 'bookingId')) ?? null,
    declineReason: text('decline_reason', 'declineReason'),
    createdAt,
    updatedAt: text('updated_at', 'updatedAt') ?? createdAt,
  }
}

/** The request stands under its name, or alone. */
function requestIn(reply: ApiEnvelope<unknown>): QuoteRequest {
  const data = unwrap(reply)
  // When neither name is there, `data` itself is taken for the request, and `quoteRequestToCamel`
  // throws if it is none.
  const named = isRecord(data) ? firstOf(data, 'quote_request', 'request') : undefined
  return quoteRequestToCamel(named ?? data)
}

export interface QuoteRequestInput {
  description: string
  photos?: string[]
  address?: BookingAddress | null
  preferredAt?: string
  preferredDate?: string
  /**
   * Goes out under this very name, not in snake_case like its neighbours.
   */
  requestKey?: string
  timezone?: string
  partySize?: number
  details?: Wire | null
  /**
   * Sent inside `details`, not beside the other fields, which is where `stayOf` looks for the days
   * of a stay.
   */
  dateFrom?: string
  dateTo?: string
  customerName?: string
  customerEmail?: string
  customerPhone?: string
}

export async function createQuoteRequest(
  serviceId: string,
  {description, photos = [], address, partySize, details, ...input}: QuoteRequestInput,
  client = getMirvakApiClient(),
): Promise<QuoteRequest> {
  const {preferredAt, preferredDate, timezone, dateFrom, dateTo} = input
  const {customerName, customerEmail, customerPhone, requestKey} = input
  // Later spreads win: a `partySize` of 3 replaces a `party_size` of 2 that `details` already
  // holds. The copy leaves the caller's object unchanged.
  const told = {
    ...details,
    ...(partySize !== undefined && {party_size: partySize}),
    ...ifSet({date_from: dateFrom, date_to: dateTo}),
  }
  // Empty photos, no address and empty details add no key, since spreading 0 or null adds nothing.
  // The party size goes out twice, here and within `details`, and `quoteRequestToCamel` looks in
  // both places, this one first.
  const body = {
    description,
    ...(photos.length && {photos}),
    ...(address && {address}),
    ...ifSet({preferred_at: preferredAt, preferred_date: preferredDate, timezone}),
    party_size: partySize,
    ...(Object.keys(told).length && {details: told}),
    ...ifSet({
      customer_name: customerName,
      customer_email: customerEmail,
      customer_phone: customerPhone,
      requestKey,
    }),
  }
  const path = `${COMMERCE}/services/${idInPath(serviceId)}/quote-requests`
  return requestIn(await client.post(path, body))
}

/**
 * Either a booking, or a hold, or neither when the backend said outright that nothing is to be
 * paid.
 */
export interface QuoteAcceptance {
  booking: Booking | null
  /** A time that still has to be paid. */
  holdId: string | null
  /**
   * Taken from the hold first, then from the booking; null when neither has a time.
   */
  startsAt: string | null
  endsAt: string | null
  requiresPayment: boolean
}

export interface AcceptInput {
  timezone?: string
  startsAt?: string
  endsAt?: string
  dateFrom?: string
  dateTo?: string
}

/**
 * Resolves only if the reply shows what came of the acceptance; otherwise it throws, although the
 * backend has answered. A reply of `{}` is read as a booking without an id, gives neither booking
 * nor hold, and so throws.
 */
export async function acceptQuote(
  id: string,
  {timezone, startsAt, endsAt, dateFrom, dateTo}: AcceptInput = {},
  client = getMirvakApiClient(),
): Promise<QuoteAcceptance> {
  const body = ifSet({
    timezone,
    starts_at: startsAt,
    ends_at: endsAt,
    date_from: dateFrom,
    date_to: dateTo,
  })
  const data = unwrap(await client.post(`${place(id)}/accept`, body))
  // Only an explicit false counts. A reply that leaves the field out has not said that all is
  // settled.
  const isSettled = isRecord(data) && data.requires_payment === false
  const accepted = readAcceptance(data)
  if (accepted.booking || accepted.holdId || isSettled) return accepted
  throw new MirvakApiError('Neither a booking nor a hold', 0, 'NETWORK_ERROR')
}

/** What came of it, or the booking alone. */
export function readAcceptance(data: unknown): QuoteAcceptance {
  // One of these keys is enough, even with null as its value: `{booking: null, hold: {id: 7}}` is
  // an outcome with the hold "7". Without any of them the whole reply is tried as a booking.
  const isOutcome =
    isRecord(data) && ['booking', 'hold', 'requires_payment'].some(name => name in data)
  const outcome: Wire = isOutcome ? data : {booking: data}
  const hold = isRecord(outcome.hold) ? outcome.hold : {}
  // The id is checked first, so that an empty record gives null and is not converted.
  const booking =
    isRecord(outcome.booking) && outcome.booking.id ? bookingToCamel(outcome.booking) : null
  const holdId = hold.id ? String(hold.id) : null
  // A booking means that no payment is asked for. Otherwise the backend's flag decides, and where
  // it is missing or null, a hold alone means that payment is due.
  return {
    booking,
    holdId,
    startsAt: textOrNull(hold.starts_at) ?? booking?.startsAt ?? null,
    endsAt: textOrNull(hold.ends_at) ?? booking?.endsAt ?? null,
    requiresPayment: !booking && Boolean(outcome.requires_payment ?? holdId),
  }
}

/** Those who may not decline here can still take the request back. */
const TAKE_BACK = [403, 404, 405]

/** As the buyer. */
export async function declineQuote(
  id: string,
  reason?: string | null,
  client = getMirvakApiClient(),
): Promise<void> {
  // The same body serves both attempts, so the reason is not lost when the request is taken back
  // instead.
  const body = {reason: reason ?? null}
  try {
    unwrap(await client.post(`${place(id)}/decline`, body))
  } catch (error) {
    // A backend that lacks the path may say so with a page.
    const mayTakeBack = error instanceof MirvakApiError && TAKE_BACK.includes(error.status)
    // Other failures go on to the caller; trying the second path after them could withdraw a
    // request for the wrong reason.
    if (!mayTakeBack && !isStrangeRefusal(error)) throw error
    // A failure here is not caught again and reaches the caller.
    unwrap(await client.post(`${place(id)}/withdraw`, body))
  }
}

export async function withdrawQuoteRequest(id: string, client = getMirvakApiClient()) {
  return requestIn(await client.post(`${place(id)}/withdraw`, {}))
}

export interface QuoteInput {
  amountCents: number
  currency: string
  note?: string | null
  validUntil?: string | null
  proposedAt?: string | null
}

/**
 * Puts a price on a request. `amountCents` is in hundredths, so 1,250.00 is 125000. A missing note
 * or end date is sent as an explicit null.
 */
export async function sendQuote(
  id: string,
  {amountCents, currency, note, validUntil, proposedAt}: QuoteInput,
  client = getMirvakApiClient(),
): Promise<QuoteRequest> {
  const body = {
    amount_cents: amountCents,
    currency,
    note: note ?? null,
    valid_until: validUntil ?? null,
    ...ifSet({proposed_at: proposedAt}),
  }
  return requestIn(await client.post(`${place(id)}/quote`, body))
}

/**
 * Uses the same path as `declineQuote`, but never falls back to withdrawing, which is for the
 * buyer. A reason of blanks only is sent as null.
 */
export async function sellerDeclineQuoteRequest(
  id: string,
  reason?: string | null,
  client = getMirvakApiClient(),
): Promise<QuoteRequest> {
  return requestIn(await client.post(`${place(id)}/decline`, {reason: reason?.trim() || null}))
}

export type QuoteRole = 'customer' | 'seller'

export async function listQuoteRequests(
  {role, status, limit}: {role: QuoteRole; status?: QuoteStatus | 'all'; limit?: number},
  client = getMirvakApiClient(),
): Promise<QuoteRequest[]> {
  // "all" is a choice of the app: it becomes undefined here, so that it does not go out as a
  // status.
  const query = {role, ...ifSet({status: status === 'all' ? undefined : status, limit})}
  const reply = await client.get(formQuery(`${PATH}?`, query))
  // Where `unwrap` gives nothing, the list is looked for in the reply itself.
  const data = unwrap(reply) ?? reply
  const rows = isRecord(data) ? firstOf(data, 'quote_requests', 'requests', 'items') : data
  // An unknown shape gives an empty list and not an error, unlike the calls for a single request.
  if (!Array.isArray(rows)) return []
  // Rows without an id are dropped first, as `quoteRequestToCamel` would throw on one and cost the
  // caller the whole list.
  return rows
    .filter(row => isRecord(row) && (row.id ?? undefined) !== undefined)
    .map(quoteRequestToCamel)
}

export async function getQuoteRequest(id: string, client = getMirvakApiClient()) {
  return requestIn(await client.get(place(id)))
}
