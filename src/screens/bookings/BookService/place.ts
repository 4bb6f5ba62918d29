import {addressLine} from '@/lib/strings/text'
import type {Coordinates, DeviceAddress} from '@/platform/location'

/** The phone's position as an address that a person can read. */
export function addressText(found: DeviceAddress | undefined, at: Coordinates): string {
  const street = [found?.streetNumber, found?.street].filter(Boolean).join(' ')
  const lines = [
    street || found?.name,
    found?.city || found?.subregion,
    found?.region,
    found?.postalCode,
  ]
  const {latitude, longitude} = at
  return addressLine(lines) || `${latitude.toFixed(5)}, ${longitude.toFixed(5)}`
}
