import {fetchWithin} from '@/base/fetch-within'
import {firstScreen} from '@/base/first-screen'
import {createStore} from '@/base/store'
import {getAddress, getLastPosition, getLocationPermission} from '@/platform/location'
import {settleWithin} from '@/platform/settle'
import {readGeolocation} from '@/state/device/merge-geolocations'
import {device} from '@/storage'
import {
  FALLBACK_GEOLOCATION_SERVICE_RESPONSE,
  GEOLOCATION_SERVICE_URL,
  type Geolocation,
  logger,
  mergeGeolocations,
  normalizeDeviceLocation,
} from './merge-geolocations'
import {geolocationOverrides as overrides} from './test-overrides'

const STORED = ['mergedGeolocation']
/** The first screen of a new installation waits no longer than this. */
const FIRST_LIMIT = 1500

const current = createStore<Geolocation>({})

async function askDevice(): Promise<Geolocation | undefined> {
  if (overrides.enabled) return overrides.resolve(overrides.deviceGeolocation)
  // Nobody is asked for the permission here: it only helps when a feature has obtained it.
  if ((await getLocationPermission()) !== 'granted') return undefined
  const position = await getLastPosition()
  const address = position && (await getAddress(position))
  return address && normalizeDeviceLocation(address)
}

async function askService(): Promise<Geolocation> {
  if (overrides.enabled) return overrides.resolve(overrides.geolocation)
  if (!GEOLOCATION_SERVICE_URL) return FALLBACK_GEOLOCATION_SERVICE_RESPONSE
  const {countryCode, regionCode} = await fetchWithin(GEOLOCATION_SERVICE_URL, response => {
    if (!response.ok) throw new Error(`HTTP ${response.status}`)
    return response.json()
  })
  const text = (value: unknown) => (typeof value === 'string' && value ? value : undefined)
  return {countryCode: text(countryCode), regionCode: text(regionCode)}
}

async function refresh() {
  const missing = (source: string) => (e: unknown) => {
    logger.warn(`geolocation: the ${source} gave no answer`, {safeMessage: String(e)})
    return undefined
  }
  const [phone, service] = await Promise.all([
    askDevice().catch(missing('phone')),
    askService().catch(missing('service')),
  ])
  const merged = mergeGeolocations(phone, service)
  // Knowing nothing today is no reason to forget what was known yesterday.
  if (!merged.countryCode) return
  device.set(STORED, merged)
  current.set(merged)
}

/**
 * Works out where the phone is, once at start. A place known from the last start serves at once and
 * is brought up to date behind the first screen. Always settles.
 */
export async function resolve(): Promise<void> {
  const stored = device.get(STORED, readGeolocation)
  if (!stored) return void (await settleWithin(FIRST_LIMIT, refresh(), undefined))
  current.set(stored)
  void firstScreen().then(refresh)
}

export const useGeolocation = () => current.useValue()
