import {useQuery} from '@tanstack/react-query'
import {readRequest} from '@/lib/rides/api/ride'
import {STALE} from '@/state/queries'

/** Where a booked ride begins and goes, for pages that have heard of its time alone. */
export function useBookedWay(requestId: string) {
  const {data} = useQuery({
    queryKey: ['booked-way', requestId],
    queryFn: async () => {
      const {pickup, drop} = (await readRequest(requestId)).request
      return {pickup, drop}
    },
    staleTime: STALE.INFINITY,
  })
  return data
}
