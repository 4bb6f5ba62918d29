import {useQuery} from '@tanstack/react-query'
import type {Point} from '@/lib/places/geocode'
import {readRequest} from '@/lib/rides/api/ride'
import {STALE} from '@/state/queries'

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
