import {useQuery} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import {createLatest} from '@/base/latest'
import type {FoodStore} from '@/lib/food/api/records'
import {type Point, searchPlaces} from '@/lib/places/geocode'
import {labelAt, locate, YOUNG_MS} from '@/lib/places/here'
import type {PickedPlace} from '@/lib/places/picked'
import {useAppState} from '@/platform/app-state'
import {type LocateStatus, useQuietNear} from '@/state/places/here'
import {usePlaceMemory} from '@/state/places/memory'
import {usePointWords} from '@/state/places/words'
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

/** Where a kitchen's meals are fetched; empty where nobody has words for it, and undefined until that is known. */
export function useKitchenPlace(kitchen?: Pick<FoodStore, 'place'> | null) {
  const {address = null, lat = null, lng = null} = kitchen?.place ?? {}
  const isPoint = !address && lat !== null && lng !== null
  const {words, isLoading} = usePointWords(isPoint ? {lat, lng} : undefined)
  return address || (isLoading ? undefined : words)
}

/** The phone is there now. The words for it come later. */
async function takePoint(point: Point) {
  const spot = {...point, measuredAt: Date.now()}
  changeFood({spot})
  const text = await labelAt(point, '')
  if (text && getFood().spot === spot) changeFood({spot: {...spot, text}})
}

async function measureAnew() {
  const {spot} = getFood()
  if (spot?.measuredAt === undefined || Date.now() - spot.measuredAt < YOUNG_MS) return
  const found = await locate()
  // Somebody may have chosen a place meanwhile.
  if (found.status === 'done' && getFood().spot === spot) await takePoint(found.point)
}

let renewal: Promise<void> | undefined
const renewSpot = () => {
  renewal = measureAnew()
}

/** Where a meal goes that is ordered while the phone measures its place anew. */
export async function freshDrop(drop: EatSpot | undefined) {
  if (!drop || drop !== getFood().spot) return drop
  await renewal
  return getFood().spot ?? drop
}

/** Who had lunch at work wants supper at home: each look at the page measures anew what is old. */
export function useFreshSpot(isSeen: boolean) {
  const isLooking = useAppState() === 'active' && isSeen
  useEffect(() => {
    if (isLooking) renewSpot()
  }, [isLooking])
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
    setLocating(found.status)
    if (found.status === 'done') await takePoint(found.point)
    else changeFood({spot: town ?? null})
  })
  useEffect(() => {
    if (!getFood().spot) void find()
    return passes.cancel
  }, [passes])

  const pick = ({label, lat, lng, isTown, from}: PickedPlace) => {
    passes.cancel()
    const measuredAt = from === 'device' ? Date.now() : undefined
    nameSpot({lat, lng, isTown, measuredAt, ...(label && {text: label})})
    setLocating('done')
  }
  return {spot, locating, pick}
}
