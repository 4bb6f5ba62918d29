import {useQuery} from '@tanstack/react-query'
import {findBookingProfile, findSeller, isNobody} from '@/lib/bookings/seller-profile'
import {STALE} from '@/state/queries'
import {usePublicAgent} from '@/state/session'

const WHEN = {staleTime: STALE.MINUTES.FIVE}

export function useSellerProfile(did: string) {
  const agent = usePublicAgent()
  const {data} = useQuery({
    queryKey: ['booking-profile', 'seller', did],
    queryFn: () => findSeller(agent, did),
    enabled: did !== '',
    ...WHEN,
  })
  return data
}

/** Whose booking page a handle or a DID names. */
export function useBookingProfileQuery(name: string) {
  const agent = usePublicAgent()
  return useQuery({
    queryKey: ['booking-profile', name],
    queryFn: () => findBookingProfile(agent, name),
    retry: (failures, error) => failures < 1 && !isNobody(error),
    ...WHEN,
  })
}
