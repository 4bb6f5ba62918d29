import {type Context, Hono} from 'hono'
import {inLanguageOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import {processorOf} from '../../outside/card-processor'
import type {World} from '../../world/world'
import {chargeOf} from '../commerce/card-orders'
import {missing, refused} from '../commerce/requests'
import {tellOfBooking} from '../news'
import {type Diary, diaryOf} from './diary'
import {bringOrder, cancelBooking} from './ending'
import {book, takenBy} from './making'
import {dueNow} from './money'
import {checkReach} from './reach'
import {type Booking, type Hold, isOpen, newId, now, type Taken} from './rows'
import {freeAt} from './times'
import {bookingView} from './views'
import {dayIn, isDay, isZone, shiftDay, timeIn} from './zones'

const DAY = 24 * 3600_000

const cannot = (message: string) => new BackendError(409, `cannot ${message}`, 'INVALID_STATE')

export function bookings(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const view = (booking: Booking) => bookingView(diary, booking)

  const named = (c: Context<Signed>) => {
    const booking = diary.bookings.get(c.req.param('id') ?? '')
    const isTheirs =
      booking &&
      (booking.customer_did === c.get('did') ||
        booking.seller_did === c.get('did') ||
        diary.membership(c.get('did'), booking.seller_did))
    if (!isTheirs) throw missing('Booking')
    return booking
  }
  /** For what the seller's side does. */
  const served = (c: Context<Signed>) => {
    const booking = named(c)
    diary.checkWorker(c.get('did'), booking.seller_did)
    return booking
  }

  app.get('/', c => {
    const found = listed(diary, c.get('did'), queryOf(c))
    const page = queryOf(c).number('page', 1)
    const limit = queryOf(c).limit(20)
    const rows = found.slice((page - 1) * limit, page * limit)
    return ok(c, rows.map(view), {hasMore: page * limit < found.length})
  })

  app.get('/action-counts', c => {
    const did = c.get('did')
    const today = dayIn(Date.now(), diary.zoneOf(did))
    const since = Date.now() - queryOf(c).number('days', 7) * DAY
    const mine = [...diary.bookings.values()].filter(({seller_did}) => seller_did === did)
    const count = (test: (one: Booking) => boolean) => mine.filter(test).length
    const isRecent = (at: string | null) => Date.parse(at ?? '') >= since
    return ok(c, {
      pendingConfirmation: count(({status}) => status === 'pending_confirmation'),
      confirmedToday: count(
        ({status, starts_at}) =>
          status === 'confirmed' && dayIn(Date.parse(starts_at), diary.zoneOf(did)) === today,
      ),
      recentCancellations: count(
        one => one.status === 'cancelled_customer' && isRecent(one.cancelled_at),
      ),
      recentNoShows: count(one => one.status === 'no_show' && isRecent(one.no_show_at)),
    })
  })

  app.post('/prepare-payment', async c => {
    const hold = diary.hold((await jsonBody(c)).text('hold_id'))
    if (hold.customer_did !== c.get('did')) diary.hold('')
    if (!hold.paid) checkTime(hold)
    const service = diary.service(hold.service_id)
    const {needsCard, upfront, total, mode} = dueNow(diary, service, hold)
    return ok(c, {
      ...(needsCard && !hold.paid && paymentOf(diary, hold, upfront, service.currency)),
      no_payment: !needsCard,
      upfrontCents: upfront,
      totalCents: total,
      mode,
      paid: hold.paid,
      currency: service.currency,
      configured_mode: service.payment_mode,
      holdExpiresAt: hold.expires_at,
    })
  })

  app.post('/walk-in', async c => {
    const body = await jsonBody(c)
    const service = diary.service(body.text('service_id'))
    diary.checkWorker(c.get('did'), service.seller_did)
    const customer_name = body.text('customer_name').trim()
    if (!customer_name) throw refused('Say who it is')
    checkJoined(c, diary, body)
    const taken = walkIn(diary, body, customer_name)
    const told = {note: body.textOr('note', null), timezone: zoneIn(body), channel: 'walk_in'}
    return ok(c, view(book(diary, taken, told)))
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    const hold = body.has('hold_id') ? diary.hold(body.text('hold_id')) : undefined
    if (hold && hold.customer_did !== c.get('did')) diary.hold('')
    const before = hold?.booking_id && diary.bookings.get(hold.booking_id)
    if (before) return ok(c, view(before))
    if (hold) checkTime(hold)
    const taken =
      hold ??
      takenBy(diary, {
        service: diary.service(body.text('service_id')),
        customer: c.get('did'),
        body,
      })
    const service = diary.service(taken.service_id)
    if (dueNow(diary, service, taken).needsCard && !hold?.paid) {
      throw new BackendError(402, 'This has to be paid first', 'PAYMENT_REQUIRED')
    }
    const party_size = body.number('party_size', taken.party_size)
    if (party_size !== taken.party_size) throw refused('The hold is for another number of people')
    const address = body.has('address') ? body.record('address') : null
    if (service.service_mode === 'at_customer' && !address && !taken.quote_request_id) {
      throw refused('Say where to come')
    }
    // What is paid for was looked at when its time was held, and a price was agreed on for its address.
    if (!hold?.paid && !taken.quote_request_id) checkReach(c, service, body)
    const {expires_at, paid, booking_id, intent, ...about} = {...taken, ...hold}
    const booking = book(
      diary,
      about,
      {
        address,
        details: body.has('details') ? body.record('details') : null,
        customer_note: body.textOr('customer_note', null),
        note: body.textOr('note', null),
        timezone: zoneIn(body),
      },
      hold?.paid,
    )
    if (hold) hold.booking_id = booking.id
    const quote = diary.quotes.get(taken.quote_request_id ?? '')
    if (quote) Object.assign(quote, {booking_id: booking.id, updated_at: now()})
    const isSure = booking.status === 'confirmed'
    tellOfBooking(world, booking, isSure ? 'created' : 'requested', 'seller')
    return ok(c, view(booking))
  })

  app.get('/:id', c => ok(c, view(named(c))))

  app.post('/:id/confirm', c => {
    const booking = served(c)
    if (booking.status !== 'pending_confirmation') {
      throw cannot(`confirm a booking that is ${booking.status}`)
    }
    Object.assign(booking, {status: 'confirmed', confirmed_at: now(), updated_at: now()})
    bringOrder(world, booking, 'confirmed')
    tellOfBooking(world, booking, 'confirmed')
    return ok(c)
  })

  app.post('/:id/complete', c => {
    const booking = served(c)
    if (!isOpen(booking)) throw cannot(`complete a booking that is ${booking.status}`)
    Object.assign(booking, {status: 'completed', completed_at: now(), updated_at: now()})
    bringOrder(world, booking, 'completed')
    return ok(c)
  })

  app.post('/:id/charge-balance', c => {
    const booking = served(c)
    const {total_cents, deposit_captured_cents, balance_captured_at} = booking
    const due = total_cents - deposit_captured_cents
    if (!deposit_captured_cents || due <= 0 || balance_captured_at) {
      throw cannot('charge what is not due')
    }
    Object.assign(booking, {balance_captured_cents: due, balance_captured_at: now()})
    return ok(c)
  })

  app.post('/:id/reschedule', async c => {
    const booking = served(c)
    if (!isOpen(booking)) throw cannot(`move a booking that is ${booking.status}`)
    const body = await jsonBody(c)
    body.all.party_size = booking.party_size
    const service = diary.service(booking.service_id)
    const wanted = {service, customer: booking.customer_did, body, without: booking.id}
    const {starts_at, ends_at, resource_ids, date_from, date_to} = takenBy(diary, wanted)
    const window = Date.parse(booking.starts_at) - Date.parse(booking.cancellation_deadline_at)
    const moved: Booking = {
      ...booking,
      id: newId('booking'),
      starts_at,
      ends_at,
      resource_ids,
      date_from,
      date_to,
      cancellation_deadline_at: new Date(Date.parse(starts_at) - window).toISOString(),
      reschedule_root_id: booking.reschedule_root_id ?? booking.id,
      created_at: now(),
      updated_at: now(),
    }
    diary.bookings.set(moved.id, moved)
    Object.assign(booking, {status: 'rescheduled', updated_at: now()})
    tellOfBooking(world, moved, 'moved')
    return ok(c, {old_booking_id: booking.id, new_booking_id: moved.id, status: moved.status})
  })

  app.post('/:id/cancel', async c => {
    const booking = named(c)
    const reason = (await jsonBody(c)).textOr('reason', null)
    const bySeller = booking.customer_did !== c.get('did')
    if (bySeller) diary.checkWorker(c.get('did'), booking.seller_did)
    if (!isOpen(booking)) throw cannot(`cancel a booking that is ${booking.status}`)
    if (!bySeller && Date.parse(booking.starts_at) <= Date.now()) {
      throw cannot('cancel a booking that has begun')
    }
    return ok(c, cancelBooking(world, booking, bySeller, reason))
  })

  app.post('/:id/no-show', c => {
    const booking = served(c)
    if (Date.parse(booking.starts_at) > Date.now()) {
      throw refused('Nobody is a no-show before the start', 'TOO_EARLY')
    }
    if (!isOpen(booking)) throw cannot(`mark a booking that is ${booking.status}`)
    const chargeable = booking.payment_mode !== 'on_arrival' && booking.no_show_fee_cents > 0
    const charge_cents = chargeable ? booking.no_show_fee_cents : 0
    Object.assign(booking, {
      status: 'no_show',
      no_show_at: now(),
      updated_at: now(),
      no_show_charged_cents: charge_cents,
      no_show_charged_at: charge_cents ? now() : null,
    })
    bringOrder(world, booking, 'cancelled')
    const policy = {charge_cents, chargeable, reason: chargeable ? 'fee' : 'no_fee'}
    return ok(c, {status: 'no_show', policy, no_show_fee_charged_cents: charge_cents})
  })

  return app
}

function checkTime({expires_at}: Hold) {
  if (Date.parse(expires_at) > Date.now()) return
  throw new BackendError(410, 'This hold has expired', 'HOLD_EXPIRED')
}

/** The payment of a hold stays the same however often it is asked for. Without a sum, a card is kept. */
function paymentOf(diary: Diary, hold: Hold, upfront: number, currency: string) {
  const processor = processorOf(diary.world)
  const {presentment, ...charge} = chargeOf(upfront / 100, currency)
  hold.intent ??= processor.open({
    kind: upfront ? 'payment' : 'setup',
    customer: hold.customer_did ?? '',
    ...charge,
    // Who has given the time back, or pays when it has run out, gets the money back: somebody else may have it.
    onSucceeded: () =>
      diary.holds.has(hold.id) && Date.parse(hold.expires_at) > Date.now() && diary.pay(hold.id),
  })
  const [id] = hold.intent.secret.split('_secret')
  return {
    ...processor.secretsOf(hold.intent),
    ...(upfront ? {paymentIntentId: id, presentment} : {setupIntentId: id}),
  }
}

function zoneIn(body: Fields): string | undefined {
  const tz = body.textOr('timezone', undefined)
  if (tz && !isZone(tz)) throw refused(`Unknown time zone "${tz}"`)
  return tz
}

const NOT_JOINED = [
  'They haven’t accepted the invitation to the team yet.',
  'Cette personne n’a pas encore accepté l’invitation à rejoindre l’équipe.',
  'لم يقبل هذا الشخص بعد الدعوة للانضمام إلى الفريق.',
] as const

/** Where only people who are invited are asked for, no other time would help. */
function checkJoined(c: Context, diary: Diary, body: Fields) {
  const id = body.text('service_id')
  const asked = body.texts('resource_ids')
  const known = diary.resourcesFor(id).filter(one => asked.includes(one.id))
  const bookable = diary.bookableFor(id)
  if (known.length && !known.some(one => bookable.includes(one))) {
    throw refused(inLanguageOf(c, NOT_JOINED), 'NOT_JOINED')
  }
}

/** Whoever stands there is served at once: between two times, too, but not in somebody else's place. */
function walkIn(diary: Diary, body: Fields, customer_name: string): Taken {
  const service = diary.service(body.text('service_id'))
  const start = Date.parse(body.text('starts_at'))
  if (Number.isNaN(start)) throw refused('"starts_at" must be a time')
  if (service.booking_unit !== 'slot') {
    const day = dayIn(start, diary.zoneOf(service.seller_did))
    body.all.date_from ??= day
    if (!body.has('ends_at')) {
      body.all.date_to ??= service.booking_unit === 'night' ? shiftDay(day, 1) : day
    }
    return takenBy(diary, {service, customer: null, body})
  }
  const end = body.has('ends_at')
    ? Date.parse(body.text('ends_at'))
    : start + service.duration_minutes * 60_000
  const known = [...diary.resourcesFor(service.id), ...diary.bookableFor(service.id)]
  const asked = body.texts('resource_ids')
  if (asked.some(id => !known.some(one => one.id === id))) throw missing('Resource')
  const free = freeAt(diary, service, {from: start, to: end, among: asked})
  if (free === undefined) {
    throw new BackendError(409, 'This time is taken', 'UNAVAILABLE')
  }
  return {
    id: newId('hold'),
    service_id: service.id,
    customer_did: null,
    customer_name,
    customer_email: null,
    customer_phone: body.textOr('customer_phone', null),
    starts_at: new Date(start).toISOString(),
    ends_at: new Date(end).toISOString(),
    resource_ids: free ? [free.id] : [],
    party_size: 1,
    booking_unit: service.booking_unit,
    date_from: null,
    date_to: null,
    quote_request_id: null,
    quote_amount_cents: null,
  }
}

/** The latest start comes first. */
function listed(diary: Diary, did: string, query: Fields): Booking[] {
  const role = query.textOr('role', 'buyer')
  if (role !== 'buyer' && role !== 'seller') throw refused('"role" must be buyer or seller')
  const seller = query.textOr('sellerDid', did)
  if (role === 'seller') diary.checkReader(did, seller)
  const statuses = query.textOr('status', '').split(',').filter(Boolean)
  const timeOf = (name: string, otherwise: number, minutes: number) => {
    const text = query.textOr(name, '')
    const time = isDay(text) ? timeIn(text, minutes, diary.zoneOf(seller)) : Date.parse(text)
    if (text && Number.isNaN(time)) throw refused(`"${name}" must be a time`)
    return text ? time : otherwise
  }
  const from = timeOf('from', Number.NEGATIVE_INFINITY, 0)
  const to = timeOf('to', Number.POSITIVE_INFINITY, 24 * 60)
  const isMine = ({resource_ids}: Booking) =>
    resource_ids.some(id => diary.resources.get(id)?.staff_did === did)
  return [...diary.bookings.values()]
    .filter(one => (role === 'seller' ? one.seller_did === seller : one.customer_did === did))
    .filter(one => !statuses.length || statuses.includes(one.status))
    .filter(one => Date.parse(one.ends_at) > from && Date.parse(one.starts_at) < to)
    .filter(one => !query.flag('mine') || isMine(one))
    .sort((a, b) => Date.parse(b.starts_at) - Date.parse(a.starts_at))
}
