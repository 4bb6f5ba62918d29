import type {StoreProfile} from '../trade/api/types'

/** Where the card processor pays sellers itself, into an account that they connect. */
const CONNECT_COUNTRIES = new Set(
  (
    'US GB AT BE BG HR CY CZ DK EE ES FI FR DE GR HU IE IS IT LI LT LU LV MT NL NO PL PT RO SE SI SK ' +
    'CA CH'
  ).split(' '),
)

type Profile = StoreProfile | null | undefined

/** Whether sellers there are paid by the platform, by hand. */
export const isPlatformManualCountry = (country?: string | null): boolean =>
  !CONNECT_COUNTRIES.has((country ?? '').trim().toUpperCase())

/** Where the seller is paid: not always where the shop stands. */
export const effectiveCountry = (profile: Profile) => profile?.sellerCountry ?? profile?.country

/** Whoever could connect an account may still choose to be paid by hand. */
export const isPlatformManualProfile = (profile: Profile): boolean =>
  isPlatformManualCountry(effectiveCountry(profile)) ||
  profile?.settlementModePref === 'platform_manual'

/** A card payment to this seller can be settled at all. */
export const isCardCapableSeller = (profile: Profile): boolean =>
  isPlatformManualProfile(profile) ||
  Boolean(profile?.stripeAccountId && profile.stripeOnboardingComplete === true)

/** Buyers may be offered to pay this seller by card. */
export const isCardSurfaceEnabled = (profile: Profile): boolean =>
  isPlatformManualProfile(profile) ? profile?.cardPayEnabled === true : isCardCapableSeller(profile)
