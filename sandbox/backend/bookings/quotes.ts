import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {forbidden, missing, refused} from '../commerce/requests'
import {tell} from '../news'
import {type Diary, diaryOf} from './diary'
import {book, daysOfStay, holdOf, type Span, taken} from './making'
import {dueNow} from './money'
import {type Hold, newId, now, type QuoteRequest, type Service, type Taken} from './rows'
import {freeAt, slotsOn} from './times'
import {bookingView, quoteView} from './views'
import {dayIn, isDay, shiftDay} from './zones'

const MOST_PHOTOS = 4
const MOST = 200

/** Either side hears of what the other one does. */
function tellOfQuote(
  world: World,
  request: QuoteRequest,
  step: string,
  to: 'customer' | 'seller' = 'customer',
) {
  const {title: serviceTitle} = diaryOf(world).service(request.service_id)
  tell(world, request[`${to}_did`], `quote_${step}`, {quoteId: request.id, serviceTitle})
}

export function createQuoteRequest(world: World, service: Service, did: string, body: Fields) {
  const diary = diaryOf(world)
  if (service.seller_did === did) throw refused('Sellers can’t ask themselves for a price')
  if (!service.accepts_quotes && !service.quotes_enabled) {
    throw refused('This service has a fixed price', 'NO_QUOTES')
  }
  const description = body.text('description').trim()
  if (!description) throw refused('Say what you need')
  const details = body.has('details') ? body.record('details') : null
  const request: QuoteRequest = {
    id: newId('quote'),
    service_id: service.id,
    seller_did: service.seller_did,
    customer_did: did,
    customer_name: body.textOr('customer_name', null),
    customer_email: body.textOr('customer_email', null),
    customer_phone: body.textOr('customer_phone', null),
    description,
    photos: body.texts('photos', MOST_PHOTOS),
    address: body.has('address') ? body.record('address') : null,
    preferred_at: body.textOr('preferred_at', null),
    preferred_date: body.textOr('preferred_date', null),
    timezone: body.textOr('timezone', 'UTC'),
    party_size: body.has('party_size') ? body.number('party_size') : null,
    details,
    proposed_at: null,
    status: 'requested',
    quote: null,
    booking_id: null,
    decline_reason: null,
    created_at: now(),
    updated_at: now(),
  }
  diary.quotes.set(request.id, request)
  tellOfQuote(world, request, 'requested', 'seller')
  return quoteView(diary, request)
}

/** Prices that buyers ask for. */
export function quoteRequests(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  /** Who only serves customers, or looks on, names no prices for the shop. */
  const isSeller = (c: Context<Signed>, {seller_did}: QuoteRequest) =>
    seller_did === c.get('did') || diary.membership(c.get('did'), seller_did)?.role === 'admin'
  const current = (request: QuoteRequest) => {
    const until = request.quote?.valid_until
    if (request.status === 'quoted' && until && Date.parse(until) <= Date.now()) {
      request.status = 'expired'
    }
    return request
  }
  const named = (c: Context<Signed>) => {
    const found = diary.quotes.get(c.req.param('id') ?? '')
    if (!found || (found.customer_did !== c.get('did') && !isSeller(c, found))) {
      throw missing('Quote request')
    }
    return current(found)
  }
  const answer = (c: Context<Signed>, request: QuoteRequest, changes: Partial<QuoteRequest>) => {
    Object.assign(request, changes, {updated_at: now()})
    return ok(c, {quote_request: quoteView(diary, request)})
  }
  const must = ({status}: QuoteRequest, ...allowed: string[]) => {
    if (allowed.includes(status)) return
    throw new BackendError(409, `This request is ${status}`, 'INVALID_STATE')
  }

  app.get('/', c => {
    const query = queryOf(c)
    const role = query.text('role')
    const status = query.textOr('status', '')
    if (role !== 'seller' && role !== 'customer') throw refused('"role" must be seller or customer')
    const found = [...diary.quotes.values()]
      .map(current)
      .filter(one => (role === 'seller' ? isSeller(c, one) : one.customer_did === c.get('did')))
      .filter(one => !status || one.status === status)
      .sort((a, b) => (a.created_at < b.created_at ? 1 : -1))
    const limit = query.limit(20, MOST)
    return ok(
      c,
      found.slice(0, limit).map(one => quoteView(diary, one)),
      {hasMore: found.length > limit},
    )
  })

  app.get('/:id', c => ok(c, {quote_request: quoteView(diary, named(c))}))

  app.post('/:id/quote', async c => {
    const request = named(c)
    const body = await jsonBody(c)
    if (!isSeller(c, request)) throw forbidden('Only the seller names a price')
    diary.checkWorker(c.get('did'), request.seller_did)
    must(request, 'requested', 'quoted', 'expired')
    const amount_cents = body.number('amount_cents')
    if (!Number.isInteger(amount_cents) || amount_cents < 1) throw refused('Name a price above 0')
    const valid_until = body.textOr('valid_until', null)
    if (valid_until && !(Date.parse(valid_until) > Date.now())) {
      throw refused('The price must last for a while')
    }
    const currency = body.text('currency')
    const note = body.textOr('note', null)
    tellOfQuote(world, request, 'received')
    return answer(c, request, {
      quote: {amount_cents, currency, note, valid_until, quoted_at: now()},
      proposed_at: body.textOr('proposed_at', null),
      status: 'quoted',
    })
  })

  app.post('/:id/decline', async c => {
    const request = named(c)
    const decline_reason = (await jsonBody(c)).textOr('reason', null)
    // Before there is a price, a buyer has nothing to decline.
    if (!isSeller(c, request) && !request.quote) throw forbidden('There is no price yet')
    must(request, 'requested', 'quoted')
    if (isSeller(c, request)) tellOfQuote(world, request, 'refused')
    else tellOfQuote(world, request, 'declined', 'seller')
    return answer(c, request, {status: 'declined', decline_reason})
  })

  app.post('/:id/withdraw', async c => {
    const request = named(c)
    await jsonBody(c)
    if (request.customer_did !== c.get('did')) throw forbidden('Only the buyer can withdraw it')
    must(request, 'requested', 'quoted', 'expired')
    return answer(c, request, {status: 'cancelled'})
  })

  app.post('/:id/accept', async c => {
    const request = named(c)
    const body = await jsonBody(c)
    if (request.customer_did !== c.get('did')) throw forbidden('Only the buyer can accept it')
    const before = diary.bookings.get(request.booking_id ?? '')
    if (before) {
      return ok(c, {booking: bookingView(diary, before), hold: null, requires_payment: false})
    }
    must(request, 'quoted', 'accepted')
    const toPay = ({id, starts_at, ends_at}: Hold) =>
      ok(c, {booking: null, hold: {id, starts_at, ends_at}, requires_payment: true})
    for (const hold of diary.holds.values()) {
      if (hold.quote_request_id !== request.id) continue
      // What is paid is booked, and not paid once more. Any other hold gives its time back.
      if (!hold.paid) diary.holds.delete(hold.id)
      else if (Date.parse(hold.expires_at) > Date.now()) return toPay(hold)
    }
    // Where somebody else has the time by now, its seller can propose another one.
    request.status = 'quoted'
    const visit = agreed(diary, request, body)
    Object.assign(request, {status: 'accepted', updated_at: now()})
    if (dueNow(diary, diary.service(request.service_id), visit).needsCard) {
      return toPay(holdOf(diary, visit))
    }
    const {address, details, description: note} = request
    const timezone = body.textOr('timezone', undefined)
    const booking = book(diary, visit, {address, details, note, timezone})
    request.booking_id = booking.id
    tellOfQuote(world, request, 'accepted', 'seller')
    return ok(c, {booking: bookingView(diary, booking), hold: null, requires_payment: false})
  })

  return app
}

/** The time and the price that both sides know, while nobody else has that time. */
function agreed(diary: Diary, request: QuoteRequest, body: Fields): Taken {
  const service = diary.service(request.service_id)
  const party_size = request.party_size ?? 1
  const span =
    service.booking_unit === 'slot'
      ? hourOf(diary, service, request, body)
      : stayOf(diary, service, request, body)
  return {
    id: newId('hold'),
    service_id: service.id,
    customer_did: request.customer_did,
    customer_name: request.customer_name,
    customer_email: request.customer_email,
    customer_phone: request.customer_phone,
    party_size,
    booking_unit: service.booking_unit,
    quote_request_id: request.id,
    quote_amount_cents: request.quote!.amount_cents,
    ...span,
  }
}

function stayOf(diary: Diary, service: Service, request: QuoteRequest, body: Fields) {
  const {details, party_size} = request
  body.all.date_from ??= details?.date_from
  body.all.date_to ??= details?.date_to
  // For more people than usual its seller has made an exception.
  const party = Math.min(party_size ?? 1, service.capacity)
  return daysOfStay(diary, service, body, {party_size: party, asked: []})
}

function hourOf(diary: Diary, service: Service, request: QuoteRequest, body: Fields): Span {
  const {proposed_at, preferred_at, party_size} = request
  const ahead = [body.textOr('starts_at', null), proposed_at, preferred_at].find(
    time => time && !isDay(time) && Date.parse(time) > Date.now(),
  )
  const from = Date.parse(ahead ?? nextFree(diary, service))
  const to = from + service.duration_minutes * 60_000
  const free = freeAt(diary, service, {from, to, party: party_size ?? 1})
  if (free === undefined) throw taken('This time was just taken')
  return {
    starts_at: new Date(from).toISOString(),
    ends_at: new Date(to).toISOString(),
    resource_ids: free ? [free.id] : [],
    date_from: null,
    date_to: null,
  }
}

/** Where nobody named a time: the first one from tomorrow. */
function nextFree(diary: Diary, service: Service): string {
  const tomorrow = shiftDay(dayIn(Date.now(), 'UTC'), 1)
  for (let days = 0; days < 30; days++) {
    const [slot] = slotsOn(diary, service, shiftDay(tomorrow, days), 'UTC')
    if (slot) return slot.starts_at
  }
  throw new BackendError(409, 'There is no free time soon', 'UNAVAILABLE')
}
