import {i18n} from '@lingui/core'
import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {isByQuoteOnly, readServiceArchetype} from '@/lib/bookings/api/archetype'
import {toCamel} from '@/lib/bookings/api/services/record'
import {formatDuration} from '@/lib/bookings/durations'
import {meetingPlace} from '@/lib/bookings/place'
import {factsOf} from './facts'
import {formatReviewDate} from './review-date'
import {servicePriceWords} from './words'

beforeAll(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  vi.useFakeTimers({now: Date.parse('2026-06-20T10:00:00Z')})
})
afterAll(() => {
  vi.useRealTimers()
})

const offered = (more: object = {}) =>
  toCamel({id: 's', title: 'Haircut', price: 100, currency: 'EUR', status: 'active', ...more})

const facts = (more: object, flags: object = {}) => {
  const service = offered(more)
  const archetype = readServiceArchetype(service)
  const found = factsOf({service, archetype, place: meetingPlace(service), ...flags}, i18n)
  return Object.fromEntries(found.map(({key, text, note}) => [key, note ? [text, note] : text]))
}

test('the facts tell how long, where, for how many and how it is paid', () => {
  expect(
    facts({
      duration_minutes: 90,
      confirmation_mode: 'manual',
      location_note: 'Back door',
      capacity: 4,
      payment_mode: 'deposit',
      deposit_type: 'percent',
      deposit_value: 30,
      cancellation_window_hours: 24,
      non_refundable_deposit: true,
    }),
  ).toEqual({
    time: ['1 hour and 30 minutes', 'The seller confirms each booking'],
    where: ['You go to the seller', 'Back door'],
    who: 'Up to 4 people',
    pay: [
      'A deposit of 30% when you book',
      'Free cancellation up to 24 hours before, but the deposit is kept',
    ],
  })
  expect(
    facts({duration_minutes: 45, cancellation_window_hours: 0, no_show_fee_cents: 2000}),
  ).toEqual({
    time: '45 minutes',
    where: 'You go to the seller',
    pay: ['You pay on the day', 'No free cancellation · €20 if you don’t come'],
  })
  const whole = {payment_mode: 'full', cancellation_window_hours: 2, non_refundable_deposit: true}
  expect(facts(whole).pay[1]).toBe('Free cancellation up to 2 hours before')
  const deposit = {payment_mode: 'deposit', deposit_type: 'fixed', deposit_value: 25}
  expect(facts(deposit).pay[0]).toBe('A deposit of €25 when you book')
})

test('a stay and a job by quote have words of their own, and nothing is made up', () => {
  const stay = facts({duration_minutes: 1440, capacity: 2}, {isStay: true})
  expect(stay).toMatchObject({where: 'You stay at their place', who: 'Up to 2 guests'})
  expect(stay).not.toHaveProperty('time')
  expect(facts({price: null}, {isByQuote: true}).pay).toBe('The seller tells you the price first')
  expect(factsOf({service: offered(), archetype: undefined}, i18n)).toEqual([])
  const rented = {booking_unit: 'day', duration_minutes: 60, confirmation_mode: 'manual'}
  expect(facts(rented).time).toEqual(['By the day', 'The seller confirms each booking'])
})

test.each([
  [59, '59 min'],
  [60, '1h'],
  [90, '1h 30m'],
  [120, '2h'],
])('%i minutes read %s', (minutes, words) => {
  expect(formatDuration(minutes, i18n)).toBe(words)
})

test.each([
  ['2026-06-20T09:00:00Z', 'today'],
  ['2027-01-01T00:00:00Z', 'today'],
  ['2026-06-14T09:00:00Z', '6d ago'],
  ['2026-06-07T09:00:00Z', '1w ago'],
  ['2026-05-06T09:00:00Z', 'May 2026'],
  ['soon', ''],
  [null, ''],
])('a review of %s was written %s', (date, words) => {
  expect(formatReviewDate(date, i18n)).toBe(words)
})

test.each([
  [{price: 100}, 'slot', '€100'],
  [{price: '19.99'}, 'night', '€19.99 a night'],
  [{price: null}, 'slot', 'On request'],
  [{price: 0, quotes_enabled: true}, 'slot', 'On request'],
  [{price: 0}, 'slot', 'Free'],
] as const)('%j by the %s costs %s', (more, unit, words) => {
  const service = offered(more)
  expect(servicePriceWords(service, i18n, unit)).toBe(words)
  expect(isByQuoteOnly(service)).toBe(words === 'On request')
})
