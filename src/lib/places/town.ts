import {readLocales} from '@/platform/locales'
import type {PlaceHit} from './geocode'

export interface Town {
  city: string
  /** Two letters in upper case. */
  country?: string
  lat?: number
  lng?: number
  /** It was picked from a list, so it is known where it lies. */
  sure: boolean
}

/** The country that the phone is set to. */
export function deviceCountry(): string | undefined {
  const region = readLocales()[0]?.regionCode
  return region && /^[a-z]{2}$/i.test(region) ? region.toUpperCase() : undefined
}

export const townOf = ({latinCity, city, name, countryCode, lat, lng}: PlaceHit): Town => ({
  city: latinCity ?? city ?? name,
  country: countryCode ?? deviceCountry(),
  lat,
  lng,
  sure: true,
})
