import {IS_DEV} from '@/env'

/** Where the network can text a code, and so match address books. */
export const FIND_CONTACTS_COUNTRIES = [
  'US',
  'GB',
  'JP',
  'CA',
  'DE',
  'FR',
  'ES',
  'BR',
  'KR',
  'NL',
  'AU',
  'SE',
  'IT',
]

export const isFindContactsFeatureEnabled = (countryCode?: string): boolean =>
  IS_DEV || !countryCode || FIND_CONTACTS_COUNTRIES.includes(countryCode.toUpperCase())
