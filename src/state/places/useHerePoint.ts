import {useQuery} from '@tanstack/react-query'
import type {Point} from '@/lib/places/geocode'
import {currentPoint, YOUNG_MS} from '@/lib/places/here'
import {getLocationPermission} from '@/platform/location'

/** Where the phone is, if the user has allowed that before. Nobody is asked for it here. */
export function useHerePoint(isWanted: boolean): Point | null {
  const {data = null} = useQuery({
    queryKey: ['here-point'],
    queryFn: async (): Promise<Point | null> => {
      if ((await getLocationPermission()) !== 'granted') return null
      return (await currentPoint()) ?? null
    },
    staleTime: YOUNG_MS,
    retry: false,
    enabled: isWanted,
  })
  return data
}
