import {useQuery} from '@tanstack/react-query'
import {hasPhonesHour} from '@/lib/bookings/when'
import type {Point} from '@/lib/places/geocode'
import {addressAt} from '@/lib/places/here'
import {pointIn} from '@/lib/places/label'
import {readRequest} from '@/lib/rides/api/ride'
import {zoneOfCountry} from '@/locale/zones'
import {readTimeZone} from '@/platform/time-zone'
import {STALE} from '@/state/queries'

/**
 * The phone's zone, where the driver comes by clocks that show another hour. Nothing where nobody knows those, or the
 * country has several.
 */
export function usePhonesZone(
  pickup: Partial<Point> | undefined,
  at: readonly string[],
): string | undefined {
  const point = pointIn(pickup)
  const {data: zone} = useQuery({
    queryKey: ['pickup-zone', point],
    queryFn: async () => {
      const {isoCountryCode} = (await addressAt(point!)) ?? {}
      return (isoCountryCode && zoneOfCountry(isoCountryCode)) || null
    },
    enabled: point !== undefined,
    staleTime: STALE.INFINITY,
    // The phone's own maps answer.
    networkMode: 'always',
  })
  return zone && !hasPhonesHour(zone, at) ? readTimeZone() : undefined
}

/** Where a booked ride begins, for pages that have heard of its time alone. */
export function useBookedPickup(requestId: string | undefined): Partial<Point> | undefined {
  const {data} = useQuery({
    queryKey: ['booked-pickup', requestId],
    queryFn: async () => (await readRequest(requestId!)).request.pickup,
    enabled: requestId !== undefined,
    staleTime: STALE.INFINITY,
  })
  return data
}
