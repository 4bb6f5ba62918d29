import {useQuery} from '@tanstack/react-query'
import type {Point} from '@/lib/places/geocode'
import {addressAt} from '@/lib/places/here'
import {pointIn} from '@/lib/places/label'
import {zoneOfCountry} from '@/locale/zones'
import {STALE} from '@/state/queries'

/** By whose clocks the driver comes; nothing where nobody knows, or the country has several. */
export function usePickupZone(pickup?: Partial<Point>): string | undefined {
  const point = pointIn(pickup)
  const {data} = useQuery({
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
  return data ?? undefined
}
