import {useQuery} from '@tanstack/react-query'
import {placesNearPatient} from '@/lib/places/api/places'
import {type Point, searchPlaces} from '@/lib/places/geocode'
import {roundedPoint} from '@/lib/stays/places'
import {spotOf} from '@/lib/stays/stay'
import {STALE} from '@/state/queries'
import {STAYS_ROOT} from './keys'

type CityPoint = Point & {label: string}

const SHORTEST_NAME = 3
const SPOTS = {km: 10, kind: 'stay', limit: 20}

/** Where a town lies on the map; nothing is asked where that is known. */
export function useStayCityPoint(city = '', isWanted = true, known?: Point) {
  const query = useQuery({
    queryKey: [...STAYS_ROOT, 'city-point', city],
    queryFn: async (): Promise<CityPoint | null> => {
      const [place] = await searchPlaces(city, {limit: 1, scope: 'area'})
      return place ? {lat: place.lat, lng: place.lng, label: place.label} : null
    },
    enabled: isWanted && !known && city.length >= SHORTEST_NAME,
    staleTime: STALE.MINUTES.THIRTY,
    retry: 1,
  })
  const data = known ? {lat: known.lat, lng: known.lng, label: city} : (query.data ?? undefined)
  return {data, isLoading: !known && query.isLoading, refetch: query.refetch}
}

/** The places to sleep around a point of the map. */
export function useStaySpots(point?: Point) {
  const near = point && roundedPoint(point)
  return useQuery({
    queryKey: [...STAYS_ROOT, 'spots', near?.lat, near?.lng],
    queryFn: async ({signal}) => {
      const {places} = await placesNearPatient({...near!, ...SPOTS}, signal)
      return places.map(spotOf)
    },
    enabled: near !== undefined,
    staleTime: STALE.MINUTES.FIVE,
    retry: 1,
  })
}
