import {expect, test, vi} from 'vitest'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {acceptQuote, quoteRequestToCamel, readAcceptance} from '@/lib/quotes/api/quotes'
import {parseAddress} from './address'
import {asStringArray, readServiceArchetype} from './archetype'
import {readRanges} from './availability'
import {rescheduleBooking} from './bookings'
import {createHold} from './holds'
import {bookingToCamel} from './record'
import {readServices, toCamel} from './services/record'

const SERVICE = {id: 's', title: 'Haircut', seller_did: 'did:plc:a', sellerDid: 'did:plc:b'}
const BOOKING = {id: 'b', starts_at: '2025-06-01T15:00:00Z', ends_at: '2025-06-03T11:00:00Z'}

test('a service is read from either way of writing names, and a broken one empties no list', () => {
  const service = toCamel({...SERVICE, price: '12.50', images: '["a"]', seller_city: 'Rabat'})
  expect(service).toMatchObject({
    sellerDid: 'did:plc:a',
    price: 12.5,
    images: ['a'],
    seller_city: 'Rabat',
    compareAtPrice: null,
    viewCount: 0,
    resourceSelection: 'any_available',
  })
  expect(toCamel({...SERVICE, price: null}).price).toBeNull()
  const broken = {...SERVICE, images: 'not json'}
  expect(() => toCamel(broken)).toThrow()
  const odd = {...SERVICE, id: 'odd', currency: 'dirham', description: {en: 'x'}}
  const rows = readServices([broken, null, odd])
  expect(rows).toEqual([expect.objectContaining({id: 'odd', currency: undefined})])
  expect(rows[0].description).toBeUndefined()
})

test('how a service is booked', () => {
  const cases: [service: object, expected: object][] = [
    [{}, {confirmationMode: 'auto', capacity: 1, bookingUnit: 'slot', serviceMode: 'in_person'}],
    [{confirmation_mode: 'MANUAL', capacity: '0', booking_unit: 'week'}, {capacity: 1}],
    [{confirmation_mode: 'MANUAL'}, {confirmationMode: 'auto'}],
    [
      {service_area_km: '', accepts_quotes: true},
      {serviceAreaKm: null, quotesEnabled: true},
    ],
    [{booking_unit: 'night'}, {intake: ['guests']}],
    [{booking_unit: 'night', intake_fields: ['shoe size']}, {intake: ['guests']}],
    [{booking_unit: 'night', intake_fields: 'meeting_spot'}, {intake: ['meeting_spot']}],
    [{vertical: 'car_wash'}, {intake: ['vehicle'], vertical: 'car_wash'}],
    [{category_id: 'hair_care'}, {intake: []}],
    [{required_resource_kinds: ['wash_bay']}, {intake: ['vehicle']}],
    [{required_resource_kinds: ['bayou']}, {intake: []}],
  ]
  for (const [service, expected] of cases) {
    expect(readServiceArchetype(service), JSON.stringify(service)).toMatchObject(expected)
  }
  expect(asStringArray('a, b,, c')).toEqual(['a', 'b', 'c'])
  expect(asStringArray('[1, 2]')).toEqual(['1', '2'])
  expect(asStringArray(42)).toEqual([])
})

test('an address comes as a line, an object or its text, with its point beside it or in it', () => {
  expect(parseAddress('Rue 1')).toEqual({text: 'Rue 1', lat: null, lng: null})
  expect(parseAddress('{"line1": "Rue 2", "latitude": "34", "lon": -6}')).toEqual({
    text: 'Rue 2',
    lat: 34,
    lng: -6,
  })
  for (const nothing of ['', ' ', '{}', null, {text: ''}]) expect(parseAddress(nothing)).toBe(null)
  const beside = {address_lat: '34.1', address_lng: '-6.8'}
  const read = (address: unknown) => bookingToCamel({...BOOKING, ...beside, address}).address
  expect(read('Rue 1')).toEqual({text: 'Rue 1', lat: 34.1, lng: -6.8})
  expect(read({text: 'Rue 1', lat: 1, lng: 2})).toMatchObject({lat: 1, lng: 2})
})

test('days of a stay and the number of guests are found wherever they stand', () => {
  const stay = bookingToCamel({...BOOKING, booking_unit: 'night', details: '{"guests": 3}'})
  expect(stay).toMatchObject({dateFrom: '2025-06-01', dateTo: '2025-06-03', partySize: 3})
  expect(bookingToCamel({...BOOKING, party_size: 'abc'})).toMatchObject({
    partySize: null,
    dateFrom: null,
    bookingUnit: null,
  })
  vi.stubEnv('TZ', 'America/New_York')
  const bare = {...BOOKING, booking_unit: 'day', starts_at: '2025-06-01', ends_at: '2025-06-02'}
  expect(bookingToCamel(bare)).toMatchObject({dateFrom: '2025-06-01', dateTo: '2025-06-02'})
  const whole = {...bare, starts_at: '2025-06-01T04:00:00Z', ends_at: '2025-06-02T04:00:00Z'}
  for (const one of [whole, {...whole, ends_at: undefined}])
    expect(bookingToCamel(one)).toMatchObject({dateFrom: '2025-06-01', dateTo: '2025-06-01'})
  vi.unstubAllEnvs()
})

test('the days that are left come in several shapes', () => {
  const cases: [row: object, places: number][] = [
    [{date: '2025-06-01', available: false}, 0],
    [{date: '2025-06-01'}, 1],
    [{date: '2025-06-01', capacity_remaining: 'abc'}, 0],
    [{date: '2025-06-01', capacity_remaining: -2}, 0],
    [{date: '2025-06-01', available: true, capacity: 7}, 1],
    [{date: '2025-06-01', capacity: 7}, 7],
  ]
  for (const [row, capacityRemaining] of cases) {
    expect(readRanges({data: [row, {}]}), JSON.stringify(row)).toEqual([
      expect.objectContaining({from: '2025-06-01', to: '2025-06-01', capacityRemaining}),
    ])
  }
  expect(readRanges({data: {days: [{from: '2025-06-01', to: '2025-06-04'}]}})).toHaveLength(1)
})

test('a quote stands in its request or in an object of its own', () => {
  const request = (more: object) => quoteRequestToCamel({id: 7, ...more})
  expect(request({status: 'Sent', quote_amount_cents: 15000})).toMatchObject({
    id: '7',
    status: 'quoted',
    quote: {amountCents: 15000, currency: 'USD'},
  })
  const nested = {quote: '{"amount_cents": 5, "currency": "MAD"}', currency: 'EUR'}
  expect(request(nested).quote).toMatchObject({amountCents: 5, currency: 'MAD'})
  expect(request({amount_cents: 5, note: 'With paint'}).quote?.note).toBe('With paint')
  expect(request({service_id: 3, booking_id: 9})).toMatchObject({serviceId: '3', bookingId: '9'})
  expect(request({status: 'constructor', photos: 'x', created_at: 'c'})).toMatchObject({
    status: 'requested',
    quote: null,
    photos: [],
    updatedAt: 'c',
  })
})

test('an accepted quote is booked, has to be paid, or neither', () => {
  expect(readAcceptance(BOOKING)).toMatchObject({requiresPayment: false, booking: {id: 'b'}})
  expect(readAcceptance({hold: {id: 3, starts_at: 'x'}})).toMatchObject({
    requiresPayment: true,
    holdId: '3',
    startsAt: 'x',
    booking: null,
  })
  expect(readAcceptance({booking: null, requires_payment: false}).requiresPayment).toBe(false)
})

const answering = (data?: unknown) =>
  ({post: async () => ({success: true, data})}) as unknown as MirvakApiClient

test('what was booked, held or moved is told by its id, and a price that needs no more by that', async () => {
  const settled = {booking: null, requires_payment: false}
  expect(await acceptQuote('7', {}, answering(settled))).toMatchObject({requiresPayment: false})
  const times = {serviceId: 's', startsAt: '', endsAt: ''}
  for (const data of [undefined, {}]) {
    const client = answering(data)
    const lost = {status: 0, code: 'NETWORK_ERROR'}
    await expect(acceptQuote('7', {}, client)).rejects.toMatchObject(lost)
    await expect(createHold(times, client)).rejects.toMatchObject(lost)
    await expect(rescheduleBooking('7', times, client)).rejects.toMatchObject(lost)
  }
})
