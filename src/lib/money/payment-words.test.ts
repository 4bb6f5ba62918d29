/*
 * Pins down the words of the payment notices and of the two functions that turn an error into one
 * line. Each error in the table runs through both, as they share the offline check but differ in
 * what they make of the backend's text.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {MirvakApiError} from '../api/mirvak/client'
import {
  bookingTroubleWords,
  currencyNotice,
  payInPersonNotice,
  paymentTroubleWords,
} from './payment-words'

// With no messages loaded, texts fall back to their English source, which the patterns below
// match.
i18n.loadAndActivate({locale: 'en', messages: {}})
const t = i18n._.bind(i18n)

test('whoever agrees to another currency has read the sum, with its cents', () => {
  const presentment = {displayCurrency: 'MRU', chargeCurrency: 'USD', chargeAmount: 7}
  // `product` has no sentence of its own and takes the general one; the three bodies must still
  // differ.
  const kinds = ['booking', 'basket', 'product']
  const notices = kinds.map(kind => currencyNotice(t, presentment, kind))
  expect(new Set(notices.map(({body}) => body)).size).toBe(3)
  for (const {title, body, actions} of notices) {
    expect([title, body].join()).toMatch(/USD.*MRU.*USD 7\.00/)
    expect(actions.map(({key}) => key)).toEqual(['continue', 'cancel'])
  }
})

test('a booking that is not confirmed yet is not called so', () => {
  const body = (status: string) => payInPersonNotice(t, {status}).body
  expect(body('confirmed')).not.toBe(body('pending_confirmation'))
})

const gone = new MirvakApiError('', 0, 'NETWORK_ERROR')

// "Network request failed" counts as offline in a plain error, but not in an API error with status
// 500, where the status decides.
test.each<[error: unknown, payment: RegExp, booking: RegExp]>([
  [gone, /offline/, /offline/],
  [new Error('Network request failed'), /offline/, /offline/],
  [new MirvakApiError('Another account', 0, 'ACCOUNT_SWITCH_ABORT'), /^Another/, /^Another/],
  [new MirvakApiError('Network request failed', 500), /^Network request/, /^Network request/],
  [new MirvakApiError('Sorry: HOLD HAS EXPIRED (x)', 410), /^Sorry/, /kept for you, but not/],
  [new MirvakApiError('2027-01-05 is taken', 409, 'UNAVAILABLE'), /^2027/, /^That time is taken/],
  [new Error('  '), /^Otherwise$/, /could not be booked/],
  [' Your card has no money ', /^Your card has no money$/, /^Your card has no money$/],
  [{message: 'machine'}, /^Otherwise$/, /could not be booked/],
])('%s', (error, payment, booking) => {
  expect(paymentTroubleWords(t, error, 'Otherwise')).toMatch(payment)
  expect(bookingTroubleWords(t, error)).toMatch(booking)
})
