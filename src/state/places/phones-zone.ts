import {useQuery} from '@tanstack/react-query'
import {hasPhonesHour} from '@/lib/bookings/when'
import {addressAt} from '@/lib/places/here'
import {pointIn} from '@/lib/places/label'
import {zoneOfCountry} from '@/locale/zones'
import {readTimeZone} from '@/platform/time-zone'
import {STALE} from '@/state/queries'

/** A place by the name of its time zone, or by its point on the map. */
export type Clocked = string | {lat?: number | null; lng?: number | null}

/**
 * The phone's zone, where the place's clocks show another hour. Nothing where nobody knows those, or the country has
 * several.
 */
export function usePhonesZone(
  place: Clocked | undefined,
  at: readonly string[],
): string | undefined {
  const {lat, lng} = typeof place === 'object' ? place : {}
  const point = pointIn({lat: lat ?? undefined, lng: lng ?? undefined})
  const {data} = useQuery({
    queryKey: ['zone-at', point],
    queryFn: async () => {
      const {isoCountryCode} = (await addressAt(point!)) ?? {}
      return (isoCountryCode && zoneOfCountry(isoCountryCode)) || null
    },
    enabled: point !== undefined,
    staleTime: STALE.INFINITY,
    // The phone's own maps answer.
    networkMode: 'always',
  })
  const zone = typeof place === 'string' ? place : data
  return zone && !hasPhonesHour(zone, at) ? readTimeZone() : undefined
}
