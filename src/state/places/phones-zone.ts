import {useQuery} from '@tanstack/react-query'
import {hasPhonesHour} from '@/lib/bookings/when'
import {countryAt} from '@/lib/places/geocode'
import {addressAt} from '@/lib/places/here'
import {pointIn} from '@/lib/places/label'
import {zoneOfCountry} from '@/locale/zones'
import {useCurrentZone} from '@/state/device/current-zone'
import {STALE} from '@/state/queries'

interface Spot {
  lat?: number | null
  lng?: number | null
}

/** A place by the name of its time zone, or by its point on the map. */
export type Clocked = string | Spot

/** The time zone of a point on the map. Nothing where nobody knows it, or the country has several. */
export function useZoneAt({lat, lng}: Spot = {}): string | undefined {
  const point = pointIn({lat: lat ?? undefined, lng: lng ?? undefined})
  const {data} = useQuery({
    queryKey: ['zone-at', point],
    queryFn: async () => {
      // The phone's own maps tell those alone who let the app know where they are.
      const country = (await addressAt(point!))?.isoCountryCode || (await countryAt(point!))
      return (country && zoneOfCountry(country)) || null
    },
    enabled: point !== undefined,
    // Without a network nobody knew it.
    staleTime: ({state}) => (state.data ? STALE.INFINITY : STALE.MINUTES.ONE),
    // The phone's own maps answer without a network.
    networkMode: 'always',
  })
  return data ?? undefined
}

/** The phone's zone, where the place's clocks show another hour. Nothing where nobody knows those. */
export function usePhonesZone(
  place: Clocked | undefined,
  at: readonly string[],
): string | undefined {
  const found = useZoneAt(typeof place === 'object' ? place : undefined)
  const zone = typeof place === 'string' ? place : found
  const own = useCurrentZone()
  // Most people are where their times are: nothing has to be written to compare them.
  return zone && zone !== own && !hasPhonesHour(zone, at) ? own : undefined
}
