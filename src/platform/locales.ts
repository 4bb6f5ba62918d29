import {getCalendars, getLocales, type Locale} from 'expo-localization'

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

/** Whether the phone writes 13:00 or 1:00 PM; nothing where it leaves that to the language. */
export function readHourCycle(): 'h12' | 'h23' | undefined {
  try {
    const uses24 = getCalendars()[0]?.uses24hourClock ?? undefined
    return uses24 === undefined ? undefined : uses24 ? 'h23' : 'h12'
  } catch {
    return undefined
  }
}
