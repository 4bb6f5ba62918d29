/*
 * Checks the rules around a seller's price: which filter shows a request, what a draft turns into,
 * which starts a day offers and when a price comes too late. Most cases pass a fixed `now`, so
 * that the result does not depend on the day they run.
 */
import {expect, test, vi} from 'vitest'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {FILTERS, hasQuote, isTooLate, matchesFilter, quoteFrom, startsOn, usualStart} from './offer'

test('a request stands under one filter, and under "all"', () => {
  const cases = [
    [{status: 'requested', bookingId: null}, 'new'],
    [{status: 'quoted', bookingId: null}, 'quoted'],
    [{status: 'accepted', bookingId: null}, 'quoted'],
    [{status: 'accepted', bookingId: 'b'}, 'booked'],
    [{status: 'expired', bookingId: null}, 'closed'],
    [{status: 'cancelled', bookingId: null}, 'closed'],
  ] as const
  for (const [request, filter] of cases) {
    // `FILTERS` begins with "all", so the order is fixed too. A request that matched two of the
    // other filters would fail here.
    expect(FILTERS.filter(one => matchesFilter(request, one))).toEqual(['all', filter])
  }
  expect(matchesFilter(cases[0][0], 'other')).toBe(false)
})

const now = Date.parse('2026-03-10T10:00:00.000Z')
const later = '2026-03-12T09:00:00.000Z'
const earlier = '2026-03-10T09:59:00.000Z'
/**
 * "1,250" is read as a thousand and more, hence 125,000 cents below, and the blank note becomes
 * null.
 */
const draft = {amount: '1,250', currency: 'MAD', note: ' ', validDays: 7}
const open = {preferredAt: null, details: null}

test('a price is sent with the time that the seller proposes, and stands for the days that they chose', () => {
  const validUntil = '2026-03-17T10:00:00.000Z'
  expect(quoteFrom({...draft, proposedAt: later}, open, now)).toEqual({
    input: {
      amountCents: 125_000,
      currency: 'MAD',
      note: null,
      proposedAt: later,
      validUntil,
    },
  })
  // The buyer's own time is start enough, but it is not sent back as a proposal.
  const asked = quoteFrom(draft, {...open, preferredAt: later}, now)
  expect(asked).toMatchObject({input: {proposedAt: null, validUntil}})
  // With both days present no start is needed, so the past proposal is neither refused nor sent.
  const stay = {...open, details: {date_from: '2026-04-01', date_to: '2026-04-03'}}
  expect(quoteFrom({...draft, proposedAt: earlier}, stay, now)).toMatchObject({
    input: {proposedAt: null, validUntil},
  })
})

test('another price for the same start is another one', () => {
  const terms = {currency: 'MAD', note: null, validUntil: later}
  const request = {quote: {...terms, amountCents: 300}, proposedAt: later} as QuoteRequest
  const input = {...terms, proposedAt: later}
  expect(hasQuote(request, {...input, amountCents: 300})).toBe(true)
  expect(hasQuote(request, {...input, amountCents: 900})).toBe(false)
})

test.each([
  [{amount: '0'}, later, {amount: true}],
  [{}, null, {time: 'missing'}],
  [{}, earlier, {time: 'missing'}],
  // A day alone is no start.
  [{}, '2026-03-12', {time: 'missing'}],
  [{proposedAt: earlier}, later, {time: 'past'}],
])('%j, asked for %s, is not sent', (changes, preferredAt, problems) => {
  expect(quoteFrom({...draft, ...changes}, {...open, preferredAt}, now)).toEqual({problems})
})

test('a day begins at nine, and today when that is still ahead', () => {
  // Built from local parts, month 2 being March, so the expected instants follow the zone of the
  // machine.
  const at = (hour: number, minute = 0) => new Date(2026, 2, 10, hour, minute)
  expect(usualStart('2026-03-11', at(15).getTime())).toBe(new Date(2026, 2, 11, 9).toISOString())
  // At 15:10 nine is over. The next start must be more than half an hour ahead, so after 15:40,
  // which gives 16:00.
  expect(usualStart('2026-03-10', at(15, 10).getTime())).toBe(at(16).toISOString())
})

test('from abroad, it is nine where the work is done, and nobody comes there at night', () => {
  vi.stubEnv('TZ', 'Asia/Tokyo')
  // Midnight in Tokyo is 15:00 UTC the day before, and Lisbon is on UTC on these dates. The 48
  // half hours therefore run from 15:00 to 14:30, less those of the Lisbon night.
  const starts = startsOn('2026-03-11', 'Europe/Lisbon')
  expect([starts[0], starts.at(-1)]).toEqual([
    '2026-03-10T15:00:00.000Z',
    '2026-03-11T14:30:00.000Z',
  ])
  expect(starts).not.toContain('2026-03-11T00:00:00.000Z')
  expect(usualStart('2026-03-11', now, 'Europe/Lisbon')).toBe('2026-03-11T09:00:00.000Z')
})

test.each([
  ['a time that the seller proposed', {proposedAt: earlier, preferredAt: later}, true],
  ['a time that the buyer asked for', {preferredAt: later}, false],
  ['a stay', {preferredAt: earlier, details: {date_from: '2026-03-09'}}, false],
])('a price can’t be taken once its time has come: %s', (_, about, late) => {
  // The first row shows that a proposal outranks the buyer's time: 09:59 is past, although the
  // time asked for is still to come.
  expect(isTooLate({...open, proposedAt: null, ...about}, now)).toBe(late)
})
