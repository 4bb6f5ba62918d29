import {row, text} from '@/atproto/lexicon/read'
import {GEOLOCATION_URL, IS_ANDROID} from '@/env'
import {Logger} from '@/logger'

export const logger = Logger.create(Logger.Context.Geolocation)

export interface Geolocation {
  /** ISO 3166-1, two letters. */
  countryCode?: string
  regionCode?: string
}

export const readGeolocation = row<Geolocation>({countryCode: text, regionCode: text})

export const GEOLOCATION_SERVICE_URL = GEOLOCATION_URL ? `${GEOLOCATION_URL}/geolocation` : ''

/** Stands in for an answer that the service did not give. */
export const FALLBACK_GEOLOCATION_SERVICE_RESPONSE: Geolocation = {
  countryCode: undefined,
  regionCode: undefined,
}

export const USRegionNameToRegionCode: Record<string, string> = {
  Alabama: 'AL',
  Alaska: 'AK',
  Arizona: 'AZ',
  Arkansas: 'AR',
  California: 'CA',
  Colorado: 'CO',
  Connecticut: 'CT',
  Delaware: 'DE',
  Florida: 'FL',
  Georgia: 'GA',
  Hawaii: 'HI',
  Idaho: 'ID',
  Illinois: 'IL',
  Indiana: 'IN',
  Iowa: 'IA',
  Kansas: 'KS',
  Kentucky: 'KY',
  Louisiana: 'LA',
  Maine: 'ME',
  Maryland: 'MD',
  Massachusetts: 'MA',
  Michigan: 'MI',
  Minnesota: 'MN',
  Mississippi: 'MS',
  Missouri: 'MO',
  Montana: 'MT',
  Nebraska: 'NE',
  Nevada: 'NV',
  'New Hampshire': 'NH',
  'New Jersey': 'NJ',
  'New Mexico': 'NM',
  'New York': 'NY',
  'North Carolina': 'NC',
  'North Dakota': 'ND',
  Ohio: 'OH',
  Oklahoma: 'OK',
  Oregon: 'OR',
  Pennsylvania: 'PA',
  'Rhode Island': 'RI',
  'South Carolina': 'SC',
  'South Dakota': 'SD',
  Tennessee: 'TN',
  Texas: 'TX',
  Utah: 'UT',
  Vermont: 'VT',
  Virginia: 'VA',
  Washington: 'WA',
  'West Virginia': 'WV',
  Wisconsin: 'WI',
  Wyoming: 'WY',
}

/** Android's geocoder gives a region by its name; only the states of one country have known codes. */
export function normalizeDeviceLocation(address: {
  isoCountryCode?: string | null
  region?: string | null
}): Geolocation {
  const countryCode = address.isoCountryCode ?? undefined
  const region = address.region ?? undefined
  if (!IS_ANDROID) return {countryCode, regionCode: region}
  const known = countryCode === 'US' && region && Object.hasOwn(USRegionNameToRegionCode, region)
  return {countryCode, regionCode: known ? USRegionNameToRegionCode[region] : undefined}
}

/** The phone wins whenever it knows the country, and then with its own region, known or not. */
export function mergeGeolocations(device?: Geolocation, service?: Geolocation): Geolocation {
  const source = device?.countryCode ? device : service
  const merged = {countryCode: source?.countryCode, regionCode: source?.regionCode}
  logger.debug('merged geolocation data', {device, service, merged})
  return merged
}
