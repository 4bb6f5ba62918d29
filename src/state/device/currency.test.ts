/*
 * Checks which currency and notation come out of the phone's locale, its region and its
 * whereabouts, with all three sources mocked.
 */
import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {getLocales} from '@/locale/device'
import {useFormatCurrency} from './currency'
import {useGeolocation} from './geolocation'

vi.mock('@/locale/device', () => ({getLocales: vi.fn()}))
vi.mock('./geolocation', () => ({useGeolocation: vi.fn()}))
vi.mock('@/state/preferences', () => ({useLanguagePrefs: () => ({appLanguage: 'fr'})}))

// An unknown region such as ZZ ends at usd: the place, DE, is not tried then. Without a locale,
// the app's French shapes the amount.
test.each([
  ['fr-MA', 'MA', 'DE', 'mad', '12,50 MAD'],
  ['en-US', null, 'DE', 'eur', '€12.50'],
  [undefined, null, undefined, 'usd', '12,50 $US'],
  ['en-US', 'ZZ', 'DE', 'usd', '$12.50'],
])('a phone in %s, region %s, that is in %s counts in %s', (tag, region, place, currency, text) => {
  vi.mocked(getLocales).mockReturnValue(
    tag ? [{languageTag: tag, languageCode: null, regionCode: region}] : [],
  )
  vi.mocked(useGeolocation).mockReturnValue({countryCode: place})
  const {result} = renderHook(() => useFormatCurrency())
  expect(result.current.currency).toBe(currency)
  // Intl may write no-break spaces, which would not equal the plain ones in the table.
  expect(result.current.format(12.5).replace(/\s/g, ' ')).toBe(text)
})
