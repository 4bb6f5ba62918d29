import {expect, test, vi} from 'vitest'
import {backendDate} from '@/lib/api/mirvak/clock'
import {tellBackendTime} from '@/lib/api/mirvak/testing'
import type {Booking} from '@/lib/bookings/api/record'
import {groupMyBookings} from './bookings'
import {agreedTerms, cancellationOutcome, type Terms} from './cancellation'
import {dueCents, keptOfCardCents, paidCents} from './due'
import {bookingMadeOn} from './made'
import {meetingPlace} from './place'

const NOW = Date.parse('2026-06-01T10:00:00Z')

test('what stands and still runs is ahead; soon comes first, and long ago last', () => {
  const at = (id: string, startsAt: string, endsAt = startsAt, status = 'confirmed') =>
    ({id, status, startsAt, endsAt}) as Booking
  const bookings = [
    at('old', '2026-01-01T10:00:00Z'),
    at('next month', '2026-07-01T10:00:00Z'),
    at('called off', '2026-07-02T10:00:00Z', undefined, 'cancelled_customer'),
    at('stay', '2026-05-30T10:00:00Z', '2026-06-03T10:00:00Z', 'in_progress'),
    at('yesterday', '2026-05-31T10:00:00Z', '2026-05-31T11:00:00Z'),
  ]
  const {upcoming, past} = groupMyBookings(bookings, NOW)
  expect(upcoming.map(({id}) => id)).toEqual(['stay', 'next month'])
  expect(past.map(({id}) => id)).toEqual(['called off', 'yesterday', 'old'])
})

test('in time all comes back but a deposit that is kept; later the seller keeps what was agreed', () => {
  const full: Terms = {paymentMode: 'full', cancellationWindowHours: 24}
  const deposit: Terms = {
    paymentMode: 'deposit',
    depositType: 'percent',
    depositValue: 20,
    cancellationWindowHours: 24,
  }
  const kept = {...deposit, nonRefundableDeposit: true}
  const inTime = '2026-06-02T10:00:00Z'
  const late = '2026-06-02T09:59:00Z'
  const cases: [terms: Terms, startsAt: string, captured: number, refund: number][] = [
    [full, inTime, 10_000, 10_000],
    [full, late, 10_000, 0],
    [{...full, cancellationWindowHours: 0}, '2026-09-01T10:00:00Z', 10_000, 0],
    [deposit, inTime, 2000, 2000],
    [deposit, late, 2000, 0],
    [deposit, late, 10_000, 8000],
    [kept, inTime, 10_000, 8000],
    [kept, inTime, 0, 0],
    [{paymentMode: 'on_arrival'}, late, 0, 0],
    [{...deposit, isMoved: true}, late, 2000, 2000],
    [{...full, cancellationWindowHours: 0, isMoved: true}, late, 10_000, 10_000],
  ]
  for (const [terms, startsAt, capturedCents, refundCents] of cases) {
    const about = {startsAt, totalCents: 10_000, capturedCents}
    const outcome = cancellationOutcome(terms, about, NOW)
    expect(outcome, JSON.stringify([terms, about])).toMatchObject({
      refundCents,
      retainedCents: capturedCents - refundCents,
    })
  }
})

test('a booking keeps the terms of the day on which it was made', () => {
  const booking = {
    startsAt: '2026-06-03T10:00:00Z',
    cancellationDeadlineAt: '2026-06-01T10:00:00Z',
    paymentMode: 'deposit',
    depositCents: 3000,
    noShowFeeCents: 4000,
  } as const
  const today: Terms = {paymentMode: 'full', cancellationWindowHours: 2, noShowFeeCents: 9000}
  expect(agreedTerms(today, booking)).toMatchObject({
    cancellationWindowHours: 48,
    paymentMode: 'deposit',
    depositType: 'fixed',
    depositValue: 30,
    noShowFeeCents: 4000,
  })
  const older = {
    ...booking,
    cancellationDeadlineAt: undefined,
    paymentMode: null,
    depositCents: 0,
    noShowFeeCents: undefined,
  }
  expect(agreedTerms(today, older)).toEqual(today)
})

test('only a booking of the same time that came after the hold is the one that was lost', () => {
  const made = (id: string, more: Partial<Booking> = {}) =>
    ({
      id,
      serviceId: 'surf',
      startsAt: '2026-06-05T09:00:00.000Z',
      dateFrom: null,
      createdAt: '2026-06-01T10:00:05Z',
      ...more,
    }) as Booking
  const held = {serviceId: 'surf', heldAt: '2026-06-01T10:00:00Z'}
  const found = bookingMadeOn({...held, startsAt: '2026-06-05T10:00:00+01:00'}, [
    made('earlier', {createdAt: '2026-06-01T09:00:00Z'}),
    made('another service', {serviceId: 'oud'}),
    made('another time', {startsAt: '2026-06-05T10:00:00.000Z'}),
    made('this one'),
  ])
  expect(found?.id).toBe('this one')
  const night = made('night', {dateFrom: '2026-06-05', startsAt: '2026-06-05T14:00:00.000Z'})
  expect(
    bookingMadeOn({...held, startsAt: '2026-06-05', dateFrom: '2026-06-05'}, [night])?.id,
  ).toBe('night')
})

test.each([10, -10])('it is also found once a clock that was %i minutes off is set', minutes => {
  const real = Date.parse('2026-06-01T10:00:00Z')
  const at = (later: number) => new Date(real + later)
  const setPhone = (off: number) => {
    vi.setSystemTime(at(off))
    tellBackendTime(real)
  }
  const startsAt = '2026-06-05T09:00:00.000Z'
  const made = (id: string, later: number) =>
    ({id, serviceId: 'surf', startsAt, createdAt: at(later).toISOString()}) as Booking
  vi.useFakeTimers({toFake: ['Date']})
  setPhone(minutes * 60_000)
  const held = {serviceId: 'surf', startsAt, heldAt: backendDate()}
  setPhone(0)
  const list = [made('earlier', -300_000), made('this one', 5000)]
  expect(bookingMadeOn(held, list)?.id).toBe('this one')
  expect(bookingMadeOn(held, list.slice(0, 1))).toBeUndefined()
  vi.useRealTimers()
})

test.each([
  ['Rue du Vent 5', 'Essaouira', 'Rue du Vent 5, Essaouira'],
  ['Talaa Kebira 61, fes', 'Fès', 'Talaa Kebira 61, fes'],
  ['درب السويقة 7', 'شفشاون', 'درب السويقة 7، شفشاون'],
  ['12 درب سيدي بوجيدة', 'Fès', '12 درب سيدي بوجيدة، Fès'],
  ['12 درب سيدي بوجيدة، فاس', 'Fès', '12 درب سيدي بوجيدة، فاس'],
  ['رقم 12، درب سيدي بوجيدة', 'Fès', 'رقم 12، درب سيدي بوجيدة، Fès'],
  ['12, rue Bab Agnaou', 'مراكش', '12, rue Bab Agnaou، مراكش'],
  ['12, rue Bab Agnaou, Marrakech', 'مراكش', '12, rue Bab Agnaou, Marrakech'],
  ['Rue du Vent 5', undefined, 'Rue du Vent 5'],
  [null, 'Essaouira', undefined],
])('%s in %s is told as %s', (locationNote, seller_city, told) => {
  expect(meetingPlace({locationNote, seller_city})).toBe(told)
})

test('nobody goes to the shop for a call, also where it was done there before', () => {
  const noteFor = (locationNote: string) => meetingPlace({locationNote, serviceMode: 'remote'})
  expect(noteFor('5 Rue du Vent')).toBeUndefined()
  expect(noteFor('Rue du Vent, Essaouira')).toBeUndefined()
  for (const note of ['I send you the link', 'It takes place on Zoom', 'عن طريق زووم'])
    expect(noteFor(note)).toBe(note)
})

test.each([
  ['a lesson that was paid', {depositCapturedCents: 48_000}, 48_000],
  ['one that was given back', {depositCapturedCents: 48_000, refundedCents: 48_000}, 0],
  ['a fee for not coming', {noShowChargedCents: 6000}, 6000],
  ['what is paid there', {}, 0],
])('a card can be asked back for: %s', (_, more, cents) => {
  const nothing = {balanceCapturedCents: 0, noShowChargedCents: 0, refundedCents: 0}
  expect(keptOfCardCents({...nothing, depositCapturedCents: 0, ...more} as Booking)).toBe(cents)
})

test('once a visit is done, the rest of its deposit was paid there', () => {
  const made = {totalCents: 270_000, depositCapturedCents: 54_000, balanceCapturedCents: 0}
  const paid = (status: string) => paidCents({...made, status} as Booking)
  expect([paid('confirmed'), paid('completed')]).toEqual([54_000, 270_000])
})

test('the rest is charged to a card that paid a part, and not to one that is a security', () => {
  const made = {stripePaymentMethodId: 'card', totalCents: 12_000, refundedCents: 0}
  const due = (depositCapturedCents: number) =>
    dueCents({...made, depositCapturedCents, balanceCapturedCents: 0} as Booking)
  expect([due(2000), due(0)]).toEqual([10_000, 0])
})
