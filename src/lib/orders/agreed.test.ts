import {i18n} from '@lingui/core'
import {beforeAll, expect, test} from 'vitest'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {bookingToCamel} from '@/lib/bookings/api/record'
import {toCamel} from '@/lib/bookings/api/services/record'
import {buildExtras, type Draft} from '@/lib/bookings/booking-draft'
import {quoteRequestToCamel} from '@/lib/quotes/api/quotes'
import {readCommerceOrder} from '@/lib/trade/api/types'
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

test('a buyer reads where to go, or how else they meet', () => {
  const booking = bookingToCamel({
    id: '1',
    starts_at: '2099-01-01T10:00:00Z',
    customer_phone: '0612345678',
  })
  const shop = {address: '12 Derb el Miter', city: 'Fès'}
  const place = (more: object) =>
    told(booking, i18n, {service: service(more), shop, isBuyer: true}).join(' · ')
  expect(place({location_note: 'The hut, Fès'})).toBe('The hut, Fès')
  expect(place({})).toBe('12 Derb el Miter, Fès')
  expect(place({service_mode: 'remote'})).toBe('Online')
  expect(place({service_mode: 'phone'})).toBe('By phone · 0612345678')
})

test('whoever sends or brings something reads the whole way', () => {
  const order = (more: object) => readCommerceOrder({id: '1', status: 'paid', ...more})!
  const city = {line1: '12 Park Street', city: 'Austin', state: 'Texas', country: 'US'}
  expect(told(order({shippingAddress: city}), i18n)).toEqual([
    '12 Park Street\nAustin, Texas\nUnited States',
  ])
  const address = {text: 'Avenue Laalou 3, Rabat', instructions: 'Third floor'}
  expect(told(order({items: [{title: 'Harira'}], address}), i18n)).toEqual([
    'Avenue Laalou 3, Rabat',
    'Third floor',
  ])
})
