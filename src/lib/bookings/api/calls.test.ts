import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'
import type {Booking} from './record'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {MirvakApiClient} = await import('@/lib/api/mirvak/client')
const {addDays, localDateKey, shiftKey} = await import('@/lib/days')
const {bookOnHold, isRefusal} = await import('@/lib/bookings/made')
const availability = await import('./availability')
const bookings = await import('./bookings')
const {createHold, deleteHold, registerBookingExtras} = await import('./holds')
const {patchServiceArchetype, readServiceArchetype} = await import('./archetype')
const quotes = await import('@/lib/quotes/api/quotes')
const hours = await import('./resources/hours')
const resources = await import('./resources/resources')
const reviews = await import('./services/reviews')
const services = await import('./services/services')
const storefront = await import('./services/storefront')
const staff = await import('@/lib/team/api/staff')

afterEach(() => {
  sandbox.faults.clear()
  vi.useRealTimers()
})
afterAll(() => sandbox.close())

function as(name?: string) {
  const client = new MirvakApiClient(String(sandbox.settings.MIRVAK_API_URL))
  if (name) client.setAuth(didOf(name), backendToken(didOf(name)))
  return client
}
const didOf = (name: string) => sandbox.accounts[name]!.did
const karim = as('karim')
const amina = as('amina')
const lea = as('lea')
const sami = as('sami')
const guest = as()
const tz = Intl.DateTimeFormat().resolvedOptions().timeZone
const today = localDateKey(new Date())

/** A free time of the surf lesson; each test takes a day of its own. */
async function freeTime(from: number, serviceId = 'surf-lesson') {
  for (let days = from; ; days++) {
    const date = shiftKey(today, days)
    const [slot] = await availability.queryAvailability({serviceId, date, tz})
    if (slot) return {slot, date}
  }
}
const hold = async (from: number, partySize = 2, serviceId?: string) => {
  const {slot} = await freeTime(from, serviceId)
  const {startsAt, endsAt, availableResourceIds: resourceIds = []} = slot
  const about = {serviceId: serviceId ?? 'surf-lesson', startsAt, endsAt, resourceIds, partySize}
  return createHold(about, lea)
}

test('a guest sees what can be booked, by whom and when', async () => {
  const {services: found} = await services.searchServices({q: 'surf', minPrice: 0}, guest)
  expect(found.map(({id}) => id)).toEqual(['surf-lesson'])
  expect(await services.getService('surf-lesson')).toMatchObject({price: 350, capacity: 6})
  await expect(services.getService('a/../b')).rejects.toThrow('Service not found')
  await expect(services.getService('glazing')).rejects.toThrow('Service not found')
  expect(await services.getOwnService('glazing', amina)).toMatchObject({status: 'draft'})
  const {openWeekdays} = await availability.queryWeeklyAvailability({serviceId: 'surf-lesson', tz})
  expect(openWeekdays).toEqual([1, 2, 3, 4, 5, 6])
  const people = await resources.listResourcesForService('surf-lesson')
  expect(people.map(({name}) => name)).toEqual(['Karim', 'Houda'])
  expect(people[0].phone).toBeUndefined()
  const {stores} = await storefront.listPublicStaffServices(didOf('houda'))
  expect(stores.flatMap(store => store.services.map(({id}) => id))).toContain('surf-lesson')
  expect(await storefront.getBookableSummary(didOf('karim'))).toEqual({
    hasService: true,
    hasAvailability: true,
  })
  expect(await reviews.getServiceReviewSummary('surf-lesson', guest)).toMatchObject({
    totalReviews: 3,
    distribution: {5: 2, 4: 1, 3: 0, 2: 0, 1: 0},
  })
})

test('posts that are looked up together share a request', async () => {
  const {post_uri: uri} = sandbox.diary.service('surf-lesson')
  sandbox.requests.length = 0
  const found = await Promise.all(
    [uri!, 'at://x/y/z', uri!].map(one => services.getServiceByPostUri(one, guest)),
  )
  expect(found.map(one => one?.id ?? null)).toEqual(['surf-lesson', null, 'surf-lesson'])
  expect(sandbox.requests).toHaveLength(1)
  expect(await services.getServicesByPostUriBulk([], guest)).toEqual({})
})

test('a calendar opens however the backend feels; times say that they could not be had', async () => {
  const path = '*/weekly-availability'
  const all = {openWeekdays: [0, 1, 2, 3, 4, 5, 6], closedDates: []}
  sandbox.faults.next(path, {status: 500})
  expect(await availability.queryWeeklyAvailability({serviceId: 'wheel'})).toEqual(all)
  const ask = () => availability.queryAvailability({serviceId: 'wheel', date: today})
  sandbox.faults.next('*/availability', {status: 404})
  await expect(ask()).rejects.toThrow('Failed to load slots: 404')

  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']})
  // The limit covers the answer's second half, too.
  for (const [fault, pass] of [
    [path, 8000],
    ['*/availability', 12_000],
  ] as const) {
    const count = sandbox.requests.length
    sandbox.faults.next(fault, {half: true})
    const answer =
      fault === path
        ? availability.queryWeeklyAvailability({serviceId: 'wheel'})
        : ask().catch((error: Error) => error.message)
    await vi.waitUntil(() => sandbox.requests.length > count)
    await vi.advanceTimersByTimeAsync(pass)
    expect(await answer).toEqual(fault === path ? all : 'Server is slow — retry in a moment')
  }
})

test('a time that is held is gone for others, and the booking carries what was entered', async () => {
  const held = await hold(3, 4)
  const date = localDateKey(new Date(held.startsAt))
  const left = async () => {
    const slots = await availability.queryAvailability({serviceId: 'surf-lesson', date, tz})
    return slots.find(({startsAt}) => startsAt === held.startsAt)
  }
  expect((await left())?.availableResourceIds).not.toEqual(held.resourceIds)
  registerBookingExtras(held.id, {partySize: 4, note: 'First time', details: {guests: 4}})
  const input = {holdId: held.id, timezone: tz}
  const booking = await bookings.createBooking(input, lea)
  expect(booking).toMatchObject({
    status: 'confirmed',
    partySize: 4,
    note: 'First time',
    totalCents: 35000,
    timezone: tz,
  })
  expect((await bookings.createBooking({...input, partySize: 4}, lea)).id).toBe(booking.id)
  expect(await bookings.getBooking(booking.id, karim)).toMatchObject({buyerHandle: 'lea.example'})
  await expect(bookings.getBooking(booking.id, sami)).rejects.toMatchObject({status: 404})
  const outcome = await bookings.cancelBooking(booking.id, undefined, lea)
  expect(outcome).toMatchObject({status: 'cancelled_customer', policy: {refundCents: 0}})
  await expect(bookings.cancelBooking(booking.id, null, lea)).rejects.toThrow(/^cannot /)
  expect((await left())?.capacityRemaining).toBe(6)
})

test('what a real backend refuses is refused', async () => {
  const {slot} = await freeTime(6)
  const about = {serviceId: 'surf-lesson', startsAt: slot.startsAt, endsAt: slot.endsAt}
  await expect(createHold(about, karim)).rejects.toThrow('book their own service')
  await expect(createHold({...about, partySize: 7}, lea)).rejects.toThrow('Only 6 places are left')
  const held = await createHold(about, lea)
  await expect(bookings.createBooking({holdId: held.id}, sami)).rejects.toThrow('hold not found')
  sandbox.diary.expire(held.id)
  await expect(bookings.createBooking({holdId: held.id}, lea)).rejects.toThrow('hold has expired')
  const paid = await hold(6, 1, 'pastry-class')
  await expect(bookings.createBooking({holdId: paid.id}, lea)).rejects.toMatchObject({status: 402})
  expect(await bookings.prepareBookingPayment(paid.id, lea)).toMatchObject({
    noPayment: false,
    upfrontCents: 42000,
    currency: 'MAD',
  })
  await deleteHold(paid.id, lea)
  await expect(bookings.listBookings({role: 'seller', sellerDid: didOf('karim')}, lea))
    .rejects //
    .toMatchObject({status: 403})
  await expect(services.updateService('surf-lesson', {price: 1}, lea)).rejects.toMatchObject({
    status: 403,
  })
})

test('nights may end on the day on which the next guest comes', async () => {
  const night = (from: number, to: number) => {
    const dateFrom = shiftKey(today, from)
    const dateTo = shiftKey(today, to)
    const about = {serviceId: 'olive-room', startsAt: dateFrom, endsAt: dateTo, dateFrom, dateTo}
    return createHold({...about, bookingUnit: 'night', partySize: 2}, lea)
  }
  const held = await night(42, 44)
  const booking = await bookings.createBooking({holdId: held.id}, lea)
  expect(booking).toMatchObject({totalCents: 2 * 78000, dateTo: shiftKey(today, 44)})
  await expect(night(43, 45)).rejects.toMatchObject({status: 409})
  await deleteHold((await night(40, 42)).id, lea)
  const [startsAt, endsAt] = [50, 53].map(day => `${shiftKey(today, day)}T12:00:00Z`)
  const called = {serviceId: 'olive-room', customerName: 'Alaoui', startsAt, endsAt}
  expect(await bookings.createWalkInBooking(called, as('riad'))).toMatchObject({
    totalCents: 3 * 78000,
    dateTo: shiftKey(today, 53),
  })
  const days = {from: shiftKey(today, 41), to: shiftKey(today, 44)}
  const ranges = await availability.queryRangeAvailability({serviceId: 'olive-room', ...days, tz})
  expect(ranges.map(({capacityRemaining}) => capacityRemaining)).toEqual([1, 0, 0, 1])
  const search = {q: '__browse__', bookingUnit: 'night', city: 'Marrakech', guests: 1} as const
  const found = await services.searchServices({...search, ...days}, guest)
  expect(found.services.map(({id}) => id).sort()).toEqual(['family-room', 'roof-room'])
})

test('a booking whose answer got lost is found, and not made twice', async () => {
  const {id: holdId, startsAt} = await hold(10)
  const wanted = {holdId, startsAt, serviceId: 'surf-lesson', partySize: 2}
  sandbox.faults.next('*/commerce/bookings', {method: 'POST', lose: true})
  const booking = await bookOnHold({...wanted, heldAt: new Date().toISOString()}, lea)
  const {bookings: all} = await bookings.listBookings({role: 'buyer'}, lea)
  expect(all.filter(one => one.startsAt === startsAt).map(({id}) => id)).toEqual([booking.id])

  const none = {...wanted, holdId: 'gone', heldAt: new Date(Date.now() + 3600_000).toISOString()}
  const refused = await bookOnHold(none, lea).catch(error => error)
  expect(isRefusal(refused)).toBe(true)
  for (const status of [503, 408, 429]) {
    sandbox.faults.next('*/commerce/bookings', {method: 'POST', status})
    expect(isRefusal(await bookOnHold(none, lea).catch(error => error)), `${status}`).toBe(false)
  }
})

/** The seller moves it. */
async function movedBy({id, startsAt, endsAt}: Booking, days: number) {
  const [from, to] = [startsAt, endsAt].map(at => addDays(new Date(at), days).toISOString())
  const moved = await bookings.rescheduleBooking(id, {startsAt: from!, endsAt: to!}, as('riad'))
  return bookings.getBooking(moved.newBookingId, lea)
}

test('the amount that cancelling promises is the amount that comes back', async () => {
  const {agreedTerms, cancellationOutcome, capturedCents} = await import(
    '@/lib/bookings/cancellation'
  )
  const own = {...sandbox.diary.service('family-room')}
  for (const [from, deposit, movedTo] of [
    [60, true],
    [1, true],
    [70, false],
    [80, false, 2],
  ] as const) {
    const dateFrom = shiftKey(today, from)
    const dateTo = shiftKey(today, from + 2)
    sandbox.diary.service('family-room').non_refundable_deposit = deposit
    const days = {startsAt: dateFrom, endsAt: dateTo, dateFrom, dateTo}
    const held = await createHold({serviceId: 'family-room', ...days}, lea)
    sandbox.diary.pay(held.id)
    const made = await bookings.createBooking({holdId: held.id}, lea)
    const booking = movedTo ? await movedBy(made, movedTo - from) : made
    const service = await services.getService('family-room')
    const promised = cancellationOutcome(agreedTerms(service, booking), {
      startsAt: booking.startsAt,
      totalCents: booking.totalCents,
      capturedCents: capturedCents(booking),
    })
    expect(promised.capturedCents).toBe(87000)
    const {policy} = await bookings.cancelBooking(booking.id, null, lea)
    expect(policy, `${from} days ahead`).toMatchObject({
      refundCents: promised.refundCents,
      retainedCents: promised.retainedCents,
      withinWindow: promised.withinWindow,
    })
  }
  Object.assign(sandbox.diary.service('family-room'), own)
})

test('a seller sets up a service, its people and its hours', async () => {
  const made = await services.createService({title: 'Guided swim', currency: 'MAD'}, karim)
  expect(made).toMatchObject({status: 'draft', durationMinutes: 60, cancellationWindowHours: 24})
  await patchServiceArchetype(made.id, {quotesEnabled: true, capacity: 3}, karim)
  const images = ['https://a.example/1.jpg']
  await services.updateService(made.id, {status: 'active', price: 99.5, images}, karim)
  const emptied = await services.updateService(made.id, {images: [], locationNote: null}, karim)
  expect(emptied).toMatchObject({price: 99.5, images: [], locationNote: null})
  expect(readServiceArchetype(emptied)).toMatchObject({quotesEnabled: true, capacity: 3})

  const mina = await resources.createResource({name: 'Mina', kind: 'staff', phone: null}, karim)
  await resources.addResourceSkill(mina.id, made.id, karim)
  expect(await resources.listResourceSkills(mina.id, karim)).toEqual([made.id])
  const rule = {ruleType: 'weekly', weekday: 0, startTime: '13:00:00', endTime: '15:00:00'}
  const {rule: saved, warning} = await hours.createAvailability(mina.id, rule, {}, karim)
  expect([saved.overrideDate, warning]).toEqual([null, null])
  const week = () => availability.queryWeeklyAvailability({serviceId: made.id, tz})
  expect((await week()).openWeekdays).toEqual([0])
  const overlapping = {...rule, startTime: '14:00:00', endTime: '16:00:00'}
  const second = await hours.createAvailability(mina.id, overlapping, {}, karim)
  expect(second.warning?.message).toContain('overlap')
  for (const {id} of [saved, second.rule]) await hours.deleteAvailability(mina.id, id, karim)
  expect((await week()).openWeekdays).toEqual([1, 2, 3, 4, 5, 6])
  await resources.archiveResource(mina.id, karim)
  await services.archiveService(made.id, karim)
  await expect(services.getService(made.id)).rejects.toThrow('Service not found')
})

test('only the owner changes a store’s hours; staff read them, and strangers don’t', async () => {
  const houda = as('houda')
  const rules = await hours.listStoreAvailability(didOf('karim'), houda)
  expect(rules).toHaveLength(12)
  await expect(hours.deleteStoreAvailability(rules[0].id, houda)).rejects.toMatchObject({
    status: 404,
  })
  await expect(hours.listStoreAvailability(didOf('karim'), lea)).rejects.toMatchObject({
    status: 403,
  })
  const closed = {startsAt: '2031-01-01T00:00:00.000Z', endsAt: '2031-01-01T23:59:59.000Z'}
  const {id, resourceId} = await hours.createStoreException({...closed, reason: null}, karim)
  expect(resourceId).toBe('store')
  await hours.deleteStoreException(id, karim)
  const [membership] = await staff.getMyStaffMemberships(houda)
  expect(membership).toMatchObject({storeDid: didOf('karim'), role: 'stylist', isActive: true})
})

test('a price is asked for, named, accepted and booked', async () => {
  const input = {description: 'A blue wall', partySize: 2, customerName: 'Léa'}
  const asked = await quotes.createQuoteRequest('murals', input, lea)
  expect(asked).toMatchObject({status: 'requested', details: {party_size: 2}, quote: null})
  // There is no price to decline yet, so the request is taken back.
  await quotes.declineQuote(asked.id, null, lea)
  expect(await quotes.getQuoteRequest(asked.id, lea)).toMatchObject({status: 'cancelled'})

  const {id} = await quotes.createQuoteRequest('murals', input, lea)
  const offer = {amountCents: 125_000, currency: 'MAD'}
  await expect(quotes.sendQuote(id, offer, amina)).rejects.toMatchObject({status: 404})
  await quotes.sendQuote(id, offer, sami)
  const [waiting] = await quotes.listQuoteRequests({role: 'customer', status: 'quoted'}, lea)
  expect(waiting.quote).toMatchObject({amountCents: 125_000})
  const {booking, requiresPayment} = await quotes.acceptQuote(id, {timezone: tz}, lea)
  expect([booking?.totalCents, booking?.status, requiresPayment]).toEqual([
    125_000,
    'confirmed',
    false,
  ])
  expect((await quotes.acceptQuote(id, {}, lea)).booking?.id).toBe(booking?.id)
})

test('a walk-in takes its time, also between two', async () => {
  const {slot} = await freeTime(17, 'wheel')
  const startsAt = new Date(Date.parse(slot.startsAt) + 5 * 60_000).toISOString()
  const customer = {serviceId: 'wheel', startsAt, customerName: 'Ali'}
  await expect(bookings.createWalkInBooking(customer, lea)).rejects.toMatchObject({status: 403})
  const booking = await bookings.createWalkInBooking(customer, amina)
  expect(booking).toMatchObject({status: 'confirmed', channel: 'walk_in', customerDid: undefined})
  await expect(bookings.createWalkInBooking(customer, amina)).resolves.toBeTruthy()
  await expect(bookings.createWalkInBooking(customer, amina)).rejects.toMatchObject({status: 409})
  await expect(bookings.markNoShow(booking.id, amina)).rejects.toThrow('no-show before')
})

test('a walk-in for somebody who is only invited is refused for that', async () => {
  const {slot} = await freeTime(24, 'wheel')
  const {id, skills} = sandbox.diary.resources.get('team-sami')!
  skills.push('wheel')
  const {startsAt} = slot
  const walkIn = {serviceId: 'wheel', startsAt, customerName: 'Ali', resourceIds: [id]}
  const refusal = await bookings.createWalkInBooking(walkIn, amina).catch(error => error)
  expect([refusal.code, bookings.isTimeTaken(refusal)]).toEqual(['NOT_JOINED', false])
})
