import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {beforeAll, expect, test} from 'vitest'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {bookingToCamel} from '@/lib/bookings/api/record'
import {toCamel} from '@/lib/bookings/api/services/record'
import {buildExtras, type Draft} from '@/lib/bookings/booking-draft'
import {asBooked} from '@/lib/bookings/place'
import {quoteRequestToCamel} from '@/lib/quotes/api/quotes'
import {readCommerceOrder} from '@/lib/trade/api/types'
import {dynamicActivate} from '@/locale/i18n'
import {addressLines} from './address-lines'
import {agreedOf} from './agreed'

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))

const told = (...asked: Parameters<typeof agreedOf>) =>
  agreedOf(...asked).map(({text}) => text.replace(/[\u2068\u2069]/g, ''))

const service = (more: object) => toCamel({id: 's', title: 'A visit', ...more})

const textsIn = (sent: unknown): string[] =>
  typeof sent === 'object' ? Object.values(sent ?? {}).flatMap(textsIn) : [String(sent)]

test('whatever the booking form sends can be read by the seller', () => {
  const draft: Omit<Required<Draft>, 'day' | 'slot' | 'from' | 'to' | 'at' | 'resourceId'> = {
    people: 4,
    name: 'Salma',
    email: 'salma@example.com',
    phone: '0612345678',
    address: '14 Rue Skala',
    vehicle: {make: 'Dacia', model: 'Logan', plate: '12345-A-6'},
    meetingSpot: 'The blue door',
    note: 'We are new to it',
    description: '',
    photos: [],
  }
  const intake_fields = ['guests', 'vehicle', 'meeting_spot']
  const asks = service({service_mode: 'at_customer', capacity: 4, intake_fields})
  const {partySize: party_size, note, ...extras} = buildExtras(draft, readServiceArchetype(asks))
  const contact = {customer_phone: draft.phone, customer_email: draft.email}
  const request = {...extras, ...contact, party_size}
  const booking = {...request, note, resources: [{name: 'Houda'}]}
  const records = [
    [request, quoteRequestToCamel({id: '1', ...request})],
    [booking, bookingToCamel({id: '1', starts_at: '2099-01-01T10:00:00Z', ...booking})],
  ] as const
  for (const [sent, record] of records) {
    const words = told(record, i18n).join('\n')
    for (const text of textsIn(sent)) expect(words).toContain(text)
  }
})

test('of a request that was taken back, its seller keeps neither the way nor the number', () => {
  const request = (status: string) =>
    quoteRequestToCamel({
      id: '1',
      status,
      party_size: 2,
      address: {text: '14 Rue Skala'},
      customer_phone: '0612345678',
      customer_email: 'salma@example.com',
    })
  const away = service({service_mode: 'at_customer'})
  expect(told(request('declined'), i18n)).toContain('14 Rue Skala')
  expect(told(request('cancelled'), i18n)).toEqual(['2'])
  const own = told(request('cancelled'), i18n, {service: away, isBuyer: true})
  expect(own).toEqual(['2', '14 Rue Skala'])

  const booking = (status: string, customer_did?: string) =>
    bookingToCamel({
      id: '1',
      starts_at: '2099-01-01T10:00:00Z',
      status,
      customer_did,
      address: {text: '14 Rue Skala'},
      customer_phone: '0612345678',
    })
  expect(told(booking('cancelled_customer', 'did:plc:salma'), i18n)).toEqual([])
  expect(told(booking('completed', 'did:plc:salma'), i18n)).toContain('14 Rue Skala')
  // Who was written down by their number can only be called.
  expect(told(booking('cancelled_seller'), i18n)).toHaveLength(2)
})

test('a room is no person', () => {
  const resources = [
    {name: 'Houda', kind: 'staff'},
    {name: 'The long board', kind: 'equipment'},
  ]
  const booking = bookingToCamel({id: '1', starts_at: '2099-01-01T10:00:00Z', resources})
  expect(agreedOf(booking, i18n).map(({label, text}) => [label, text])).toEqual([
    ['With', 'Houda'],
    ['What', 'The long board'],
  ])
})

test('a buyer reads where to go, or how else they meet', () => {
  const booking = bookingToCamel({
    id: '1',
    starts_at: '2099-01-01T10:00:00Z',
    customer_phone: '0612345678',
  })
  const way = {words: '12 Derb el Miter, Fès'}
  const place = (more: object) =>
    told(booking, i18n, {service: service(more), way, isBuyer: true}).join(' · ')
  expect(place({location_note: 'The hut, Fès'})).toBe('The hut, Fès')
  expect(place({})).toBe('12 Derb el Miter, Fès')
  // It can have been one in the shop before: who booked it then still goes there.
  const away = service({location_note: 'The hut, Fès', service_mode: 'at_customer'})
  const then = (customerDid?: string) =>
    told(booking, i18n, {service: asBooked(away, {...booking, customerDid}), isBuyer: true})
  expect([then('did:plc:lea'), then()]).toEqual([['The hut, Fès'], []])
  expect(place({service_mode: 'remote'})).toBe('Online')
  booking.status = 'confirmed'
  expect(place({service_mode: 'remote'})).toContain('the link')
  expect(place({service_mode: 'phone'})).toBe('By phone · 0612345678')
})

test('whoever sends or brings something reads the whole way', () => {
  const order = (more: object) => readCommerceOrder({id: '1', status: 'paid', ...more})!
  const city = {line1: '12 Park Street', city: 'Austin', state: 'Texas', country: 'US'}
  expect(told(order({shippingAddress: city}), i18n)).toEqual([
    '12 Park Street\nAustin, Texas\nUnited States',
  ])
  expect(told(order({shippingAddress: city}), i18n, {home: 'us'})).toEqual([
    '12 Park Street\nAustin, Texas',
  ])
  const lyon = {line1: '3 rue Longue', city: 'Lyon', country: 'FR'}
  expect(addressLines(lyon, 'ar').at(-1)).toBe('France')
  expect(addressLines({...lyon, line1: 'زنقة الطويلة', city: 'فاس'}, 'en').at(-1)).toBe('فرنسا')
  const cancelled = order({status: 'cancelled', buyerDid: 'did:plc:lea', shippingAddress: city})
  expect(told(cancelled, i18n)).toEqual([])
  expect(told(cancelled, i18n, {isBuyer: true})).toHaveLength(1)
  expect(told({...cancelled, buyerDid: 'did:guest:1'}, i18n)).toHaveLength(1)
  expect(told(order({shippingAddress: city, shippingRateName: 'Express'}), i18n)).toContain(
    'Express',
  )
  const address = {text: 'Avenue Laalou 3, Rabat', instructions: 'Third floor'}
  expect(told(order({items: [{title: 'Harira'}], address}), i18n)).toEqual([
    'Avenue Laalou 3, Rabat',
    'Third floor',
  ])
})

test.each(['en', 'fr', 'ar'])(
  'a point that was sent in %s is read in one’s own language',
  async by => {
    await dynamicActivate(by)
    const address = {text: i18n._(msg`The place on the map`), lat: 34, lng: -6.8}
    await dynamicActivate('fr')
    const meal = readCommerceOrder({id: '1', status: 'paid', items: [{title: 'Harira'}], address})!
    expect(told(meal, i18n)).toEqual(['Un lieu sur la carte'])
  },
)
