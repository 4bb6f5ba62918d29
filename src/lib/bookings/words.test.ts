import {i18n, type MessageDescriptor} from '@lingui/core'
import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {bookingToCamel} from '@/lib/bookings/api/record'
import type {Terms} from './cancellation'
import {bookedZoneOf, durationLabel, formatBookingDay, formatBookingTime, openDays} from './when'
import {buyerBookingStatus, cancelOutcomeSentence, policySentences} from './words'

i18n.loadAndActivate({locale: 'en', messages: {}})
const translate = (message: MessageDescriptor) => i18n._(message)

beforeAll(() => {
  vi.stubEnv('TZ', 'Africa/Lagos')
  vi.useFakeTimers({now: Date.parse('2026-06-01T10:00:00Z')})
})
afterAll(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

/** Its buyer was far away as they chose the time. */
const booked = (more: object = {}) =>
  bookingToCamel({
    id: 'b',
    starts_at: '2026-06-04T09:00:00Z',
    ends_at: '2026-06-04T10:30:00Z',
    timezone: 'Asia/Tokyo',
    total_cents: 10_000,
    currency: 'MAD',
    ...more,
  })

test('a time can be told by the clocks of another place, if the phone knows it', () => {
  const late = '2026-06-04T20:30:00Z'
  expect(formatBookingDay(late, 'en', 'Asia/Tokyo')).toBe('Friday 5 June')
  expect(formatBookingTime(late, 'en-GB', 'Asia/Tokyo')).toMatch(/^0?5:30$/)
  expect(formatBookingDay(late, 'en', 'Moon/Crater')).toBe(formatBookingDay(late, 'en'))
  expect(formatBookingDay('soon', 'en')).toBe('')
})

test.each([
  ['a place with other clocks', {timezone: 'Asia/Tokyo'}, 'Asia/Tokyo'],
  ['one whose clocks show the same', {timezone: 'Africa/Algiers'}, undefined],
  ['one that the phone doesn’t know', {timezone: 'Moon/Crater'}, undefined],
  ['one that nobody told', {timezone: 'UTC'}, undefined],
  ['a house', {timezone: 'Asia/Tokyo', bookingUnit: 'night'}, undefined],
])('a booked time goes by the clocks of %s: %o, %s', (_, booking, zone) => {
  expect(bookedZoneOf({startsAt: '2026-06-04T20:30:00Z', ...booking})).toBe(zone)
})

test('a length has hours and minutes where there are some', () => {
  const start = '2026-06-04T09:00:00Z'
  const lengths = ['09:00', '08:00', '09:45', '10:30', '11:00'].map(end =>
    durationLabel(start, `2026-06-04T${end}:00Z`, i18n),
  )
  expect(lengths).toEqual(['0 min', '0 min', '45 min', '1h 30m', '2h'])
})

test('what cancelling gives back is said before', () => {
  const full: Terms = {paymentMode: 'full', cancellationWindowHours: 24}
  const paid = {deposit_captured_cents: 10_000}
  const tomorrow = {starts_at: '2026-06-02T09:00:00Z'}
  const cases: [terms: Terms, booking: object, says: RegExp][] = [
    [full, {}, /costs nothing/],
    [full, paid, /You get .*100.* back, which is all/],
    [full, {...paid, refunded_cents: 4000}, /You get .*60.* back/],
    [full, {...paid, ...tomorrow}, /ended 24 hours before the start.*keeps .*100/],
    [{...full, cancellationWindowHours: 0}, paid, /not free.*keeps .*100/],
    [
      {...full, paymentMode: 'deposit', depositValue: 20, nonRefundableDeposit: true},
      paid,
      /keeps .*20.*get .*80.* back/,
    ],
  ]
  for (const [terms, more, says] of cases) {
    expect(cancelOutcomeSentence(terms, booked(more), 'MAD', translate)).toMatch(says)
  }
  expect(cancelOutcomeSentence(full, booked(paid), null, translate)).toContain('100.00')
})

test('the terms are those of the booking, and name a fee only where there is one', () => {
  const say = (terms: Terms, more: object = {}) =>
    policySentences(terms, booked(more), 'MAD', 'en', translate)
  const onArrival: Terms = {paymentMode: 'on_arrival', cancellationWindowHours: 24}
  expect(say(onArrival)).toMatch(/up to 24 hours .* until Wednesday 3 June, 10:00\.$/)
  expect(policySentences(onArrival, booked(), 'MAD', 'en', translate, 'Asia/Tokyo')).toMatch(
    /until Wednesday 3 June, 18:00\.$/,
  )
  expect(say(onArrival, {cancellation_deadline_at: '2026-06-04T08:00:00Z'})).toContain('an hour')
  const late = {starts_at: '2026-06-02T09:00:00Z'}
  const paid = {deposit_captured_cents: 10_000}
  expect(say(onArrival, {...late, ...paid})).toMatch(/can no longer be cancelled/)
  expect(say(onArrival, late)).toBe('Cancelling costs nothing.')
  // Its guests are there.
  expect(say(onArrival, {starts_at: '2026-05-31T15:00:00Z'})).toBe('')
  const moved = {reschedule_root_id: 'a'}
  expect(say(onArrival, {...late, ...paid, ...moved})).toMatch(/cancel it for free until it starts/)
  expect(say(onArrival, moved)).toBe('Cancelling costs nothing.')
  const deposit: Terms = {...onArrival, paymentMode: 'deposit', nonRefundableDeposit: true}
  expect(say(deposit, paid)).toMatch(/It is not given back/)
  expect(say(deposit, {...paid, ...moved})).not.toMatch(/not given back/)
  expect(say({...onArrival, noShowFeeCents: 6000})).toMatch(/costs .*60/)
  expect(say({paymentMode: 'full'}, paid)).toMatch(/can’t be cancelled for free.*whole price/)
  expect(buyerBookingStatus('lost', translate)).toEqual({label: 'lost', tone: 'muted'})
})

test('the next open days are offered, seven at most', () => {
  const weekly = {openWeekdays: [1, 2], closedDates: ['2026-06-02']}
  const days = openDays(weekly, '2026-06-01')
  expect(days.slice(0, 3)).toEqual(['2026-06-01', '2026-06-08', '2026-06-09'])
  expect(days).toHaveLength(7)
  expect(openDays(undefined, '2026-06-01').at(-1)).toBe('2026-06-07')
})
