/*
 * Checks which sellers the platform pays by hand, and what follows for card payments. The first
 * test covers the country alone; the table then runs whole profiles through the three predicates,
 * which build on each other.
 */
import {expect, test} from 'vitest'
import type {StoreProfile} from '../trade/api/types'
import {
  isCardCapableSeller,
  isCardSurfaceEnabled,
  isPlatformManualCountry,
  isPlatformManualProfile,
} from './card-settlement'

test('the processor pays sellers of some countries, however the code is written', () => {
  for (const country of ['FR', 'fr', ' fr ', 'us']) {
    expect([country, isPlatformManualCountry(country)]).toEqual([country, false])
  }
  // A missing or unknown country falls on the manual side, and so does anything but a listed
  // two-letter code.
  for (const country of ['MA', 'FRA', 'F1', 'France', '', undefined, null]) {
    expect([country, isPlatformManualCountry(country)]).toEqual([country, true])
  }
})

const connected = {country: 'FR', stripeAccountId: 'a', stripeOnboardingComplete: true}

// By hand, a seller is always capable but offered only with `cardPayEnabled` true. With a
// connected account that flag is ignored, even when false.
test.each<[StoreProfile | undefined, manual: boolean, capable: boolean, offered: boolean]>([
  [undefined, true, true, false],
  [{country: 'MA'}, true, true, false],
  [{country: 'MA', cardPayEnabled: true}, true, true, true],
  // Where one is paid wins over where the shop stands.
  [{...connected, sellerCountry: 'MA'}, true, true, false],
  [connected, false, true, true],
  [{...connected, cardPayEnabled: false}, false, true, true],
  [{...connected, stripeOnboardingComplete: false, cardPayEnabled: true}, false, false, false],
  [{...connected, stripeAccountId: ''}, false, false, false],
  [{...connected, settlementModePref: 'platform_manual'}, true, true, false],
])('%o', (profile, manual, capable, offered) => {
  expect([
    isPlatformManualProfile(profile),
    isCardCapableSeller(profile),
    isCardSurfaceEnabled(profile),
  ]).toEqual([manual, capable, offered])
})
