import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import {saleFromBooking} from '@/lib/orders/sale'
import {useSaleLine} from './lines'

i18n.loadAndActivate({locale: 'en', messages: {}})

afterEach(() => void vi.unstubAllEnvs())

const detailOf = (status: string, isMine: boolean, more: Partial<Booking> = {}) => {
  const startsAt = '2026-12-25T14:00:00Z'
  const of = {id: 'b', serviceTitle: 'Surf', startsAt, endsAt: startsAt}
  const booking = {...of, status, ...more} as Booking
  const {result} = renderHook(() => useSaleLine({isMine}), {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })
  return result.current(saleFromBooking(booking)).detail
}

test('what its seller has not confirmed yet never reads as fixed to whoever booked it', () => {
  expect(detailOf('pending_confirmation', true)).toMatch(/Fri 25 Dec.* · Waiting for the seller/)
  expect(detailOf('confirmed', true)).not.toContain('·')
  expect(detailOf('pending_confirmation', false)).not.toContain('Waiting')
})

test('a seller who goes to the customer reads where', () => {
  const address = {text: 'Old port', lat: null, lng: null}
  expect(detailOf('confirmed', false, {address})).toMatch(/You go to .*Old port/)
  expect(detailOf('confirmed', true, {address})).not.toContain('You go to')
})

test('a whole day is the same one for a seller who is abroad', () => {
  vi.stubEnv('TZ', 'America/New_York')
  const day = {dateFrom: '2026-12-25', dateTo: '2026-12-25', startsAt: '2026-12-24T23:00:00Z'}
  expect(detailOf('confirmed', false, {bookingUnit: 'day', ...day})).toContain('Fri 25 Dec, 1 day')
})
