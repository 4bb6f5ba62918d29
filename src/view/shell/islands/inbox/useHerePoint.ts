import {useQuery} from '@tanstack/react-query'
import type {Point} from '@/lib/places/geocode'
import {getLastPosition, getLocationPermission, getPosition} from '@/platform/location'

const YOUNG_MS = 10 * 60_000

/** Where the phone is, if the user has allowed that before. Nobody is asked for it here. */
export function useHerePoint(isWanted: boolean): Point | null {
  const {data = null} = useQuery({
    queryKey: ['here-point'],
    queryFn: async (): Promise<Point | null> => {
      if ((await getLocationPermission()) !== 'granted') return null
      const at = (await getLastPosition(YOUNG_MS)) ?? (await getPosition())
      return at ? {lat: at.latitude, lng: at.longitude} : null
    },
    staleTime: YOUNG_MS,
    retry: false,
    enabled: isWanted,
  })
  return data
}
