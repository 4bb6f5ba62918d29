import {useQuery} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import {createLatest} from '@/base/latest'
import {searchPlaces} from '@/lib/places/geocode'
import {labelAt, locate} from '@/lib/places/here'
import type {PickedPlace} from '@/lib/places/picked'
import {type LocateStatus, useQuietNear} from '@/state/places/here'
import {usePlaceMemory} from '@/state/places/memory'
import {STALE} from '@/state/queries'
import {changeFood, type EatSpot, getFood, nameSpot, useFood} from './food-page'

/** The town that somebody named, as a place to look around. */
async function townSpot(city: string) {
  const [town] = await searchPlaces(city, {scope: 'area', limit: 1})
  return town && {text: town.name, lat: town.lat, lng: town.lng, isTown: true}
}

/**
 * Around which place a street is shown: the buyer's, that of a phone that may be located already, or the town.
 * Nobody is asked for it.
 */
export function useStreetSpot(): EatSpot | null {
  const {spot} = useFood()
  const near = useQuietNear(spot ?? undefined)
  const {city = ''} = usePlaceMemory()
  const {data: town} = useQuery({
    queryKey: ['town-spot', city],
    queryFn: async () => (await townSpot(city)) ?? null,
    enabled: !near && city !== '',
    staleTime: STALE.INFINITY,
  })
  return spot ?? near ?? town ?? null
}

/** The buyer's place. Without one it looks where the phone is, and else takes the town of the place memory. */
export function useFoodPlace() {
  const {spot} = useFood()
  const {city} = usePlaceMemory()
  const [passes] = useState(createLatest)
  const [locating, setLocating] = useState<LocateStatus>(spot ? 'done' : 'looking')

  const find = useEffectEvent(async () => {
    const isCurrent = passes.start()
    const found = await locate()
    const town = found.status !== 'done' && city ? await townSpot(city) : undefined
    // Somebody may have chosen a place meanwhile.
    if (!isCurrent() || getFood().spot) return
    const point = found.status === 'done' ? found.point : undefined
    changeFood({spot: point ?? town ?? null})
    setLocating(found.status)
    if (!point) return
    const text = await labelAt(point, '')
    if (text && isCurrent() && getFood().spot === point) changeFood({spot: {...point, text}})
  })
  useEffect(() => {
    if (!getFood().spot) void find()
    return passes.cancel
  }, [passes])

  const pick = ({label, lat, lng, isTown}: PickedPlace) => {
    passes.cancel()
    nameSpot({lat, lng, isTown, ...(label && {text: label})})
    setLocating('done')
  }
  return {spot, locating, pick}
}
