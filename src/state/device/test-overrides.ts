import {IS_DEV, IS_E2E} from '@/env'
import {timeout} from '@/lib/async/wait'
import type {Geolocation} from './merge-geolocations'

/** Answers as a server would: not at once. */
async function resolve<T>(value: T): Promise<T> {
  await timeout(500)
  return value
}

const place: Geolocation | undefined = IS_E2E ? {countryCode: 'AA'} : undefined

const region = (countryCode: string, minAccessAge: number) => ({
  countryCode,
  regionCode: undefined,
  minAccessAge,
  rules: [
    {$type: 'app.zudi.ageassurance.defs#configRegionRuleDefault' as const, access: 'full' as const},
  ],
})

/** What test builds take for the network's answers about age. Off in every other build. */
export const ageAssuranceOverrides = {
  enabled: IS_E2E,
  geolocation: place,
  deviceGeolocation: place,
  config: {regions: [region('AA', 13), region('BB', 16)]},
  otherRequiredData: {birthdate: new Date(2000, 1, 1).toISOString()},
  serverState: undefined,
  resolve,
}

export const geolocationOverrides = {
  enabled: IS_DEV && !!ageAssuranceOverrides.geolocation,
  geolocation: ageAssuranceOverrides.geolocation ?? {countryCode: 'US', regionCode: 'TX'},
  deviceGeolocation: ageAssuranceOverrides.deviceGeolocation,
  resolve,
}
