import {getLocales, type Locale} from 'expo-localization'

export {readTimeZone} from './time-zone'

export type DeviceLocale = Pick<Locale, 'languageTag' | 'languageCode' | 'regionCode'>

/** The phone's languages in the user's order. */
export function readLocales(): DeviceLocale[] {
  try {
    return getLocales()
  } catch {
    return []
  }
}
