import {expect, test} from 'vitest'
import {groupMyBookings} from './bookings'
import {type QuoteRequest, quoteSellerName, sortQuoteRequests} from './quotes'

test('what is still running is ahead; soon comes first, and long ago last', () => {
  const at = (id: string, startsAt: string, endsAt?: string) => ({
    id,
    status: 'x',
    startsAt,
    endsAt,
  })
  const bookings = [
    at('old', '2026-01-01T10:00:00Z'),
    at('next month', '2026-07-01T10:00:00Z'),
    at('stay', '2026-05-30T10:00:00Z', '2026-06-03T10:00:00Z'),
    at('yesterday', '2026-05-31T10:00:00Z', '2026-05-31T11:00:00Z'),
  ]
  const {upcoming, past} = groupMyBookings(bookings, Date.parse('2026-06-01T10:00:00Z'))
  expect(upcoming.map(({id}) => id)).toEqual(['stay', 'next month'])
  expect(past.map(({id}) => id)).toEqual(['yesterday', 'old'])
})

test('a quote that waits for its buyer comes first, and the list of the cache stays as it is', () => {
  const quote = (id: string, status: QuoteRequest['status'], createdAt: string) =>
    ({id, status, createdAt}) as const
  const requests = [
    quote('asked', 'requested', '2026-05-01T00:00:00Z'),
    quote('newest', 'declined', '2026-05-03T00:00:00Z'),
    quote('answered', 'quoted', '2026-04-01T00:00:00Z'),
  ]
  const order = sortQuoteRequests(Object.freeze(requests)).map(({id}) => id)
  expect(order).toEqual(['answered', 'newest', 'asked'])
  expect(quoteSellerName({...requests[0], sellerDisplayName: null})).toBe('')
})
