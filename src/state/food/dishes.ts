import {type UseQueryResult, useQueries, useQueryClient} from '@tanstack/react-query'
import {useMemo} from 'react'
import type {SentenceAction} from '@/lib/actions/action'
import type {FoodStore, FoodStoreMenu} from '@/lib/food/api/records'
import {
  bestOfEach,
  type EatDish,
  inTurns,
  kitchenWith,
  nearestKitchens,
  type RankedDish,
  rankDishes,
  takingAhead,
} from '@/lib/food/dishes'
import type {Point} from '@/lib/places/geocode'
import {FOOD_QUERY_KEYS, roundedPoint} from '@/state/food/queries/keys'
import {foodMenuOptions, useFoodNearQuery} from '@/state/food/queries/kitchens'

export {nearestKitchens, usable} from '@/lib/food/dishes'
export type {EatDish}

/** `kitchens` tells how many could cook it; `by`, who cooks what can’t be had in one tap. */
type FoodDishes =
  | {phase: 'missing'; dishes?: undefined}
  | {phase: 'looking'; dishes?: undefined}
  | {phase: 'none'; kitchens: number; dishes?: undefined; failed?: true; by?: FoodStore}
  | {phase: 'found'; dishes: EatDish[]; kitchens: number}

const MISSING: FoodDishes = {phase: 'missing'}
const LOOKING: FoodDishes = {phase: 'looking'}

const PROPOSALS = 3
const PROPOSAL_KITCHENS = 4
export const GRID_KITCHENS = 6
const GRID_DISHES = 36

/** What somebody wants to eat; a dinner while they have not said. */
const wishOf = ({slots}: Pick<SentenceAction, 'slots'>) => slots.what?.value || 'meal:dinner'

function placeOf({slots}: SentenceAction): Point | null {
  const {lat, lng} = slots.from?.value ?? {}
  return typeof lat === 'number' && typeof lng === 'number' ? roundedPoint({lat, lng}) : null
}

/** The menus as one value, which stays the same while they do. */
const together = (results: UseQueryResult<FoodStoreMenu | null>[]) => ({
  menus: results.map(({data}) => data),
  isLoading: results.some(({isLoading}) => isLoading),
  hasFailed: results.some(isLost),
})
const isLost = ({data, isLoading}: UseQueryResult) => data === undefined && !isLoading

type Choose = (ranked: readonly RankedDish[], limit: number) => RankedDish[]

function useRanked(action: SentenceAction, count: number, pick: Choose, limit: number): FoodDishes {
  const place = placeOf(action)
  const isPlaced = place !== null
  const wish = wishOf(action)
  const near = useFoodNearQuery(place)
  const isNearLost = isPlaced && isLost(near)
  const iso = action.slots.at?.value.iso
  const isLater = iso !== undefined
  const stores = useMemo(
    () => nearestKitchens(near.data ?? [], count, isLater),
    [near.data, count, isLater],
  )
  const {menus, isLoading, hasFailed} = useQueries({
    queries: stores.map(({handle}) => foodMenuOptions(handle)),
    combine: together,
  })
  const isLooking = near.isLoading || isLoading
  const failed = isNearLost || hasFailed
  // Whoever shows them compares the answers.
  return useMemo(() => {
    if (!isPlaced) return MISSING
    if (isLooking) return LOOKING
    const asked = stores.map((store, at) => ({store, menu: menus[at]}))
    const served = iso === undefined ? asked : takingAhead(asked, iso)
    const ranked = rankDishes(served, wish)
    const kitchens = served.length
    if (!ranked.length) {
      const by = kitchenWith(served, wish)
      return {phase: 'none', kitchens, ...(failed && {failed}), ...(by && {by})}
    }
    return {phase: 'found', dishes: pick(ranked, limit), kitchens}
  }, [isPlaced, isLooking, stores, menus, wish, iso, failed, pick, limit])
}

/** Up to three dishes for a sentence about a meal, each of another kitchen. */
export const useEatProposals = (action: SentenceAction): FoodDishes =>
  useRanked(action, PROPOSAL_KITCHENS, bestOfEach, PROPOSALS)

/** The dishes for a sentence about a meal, with every kitchen among the first. */
export const useEatDishes = (action: SentenceAction, limit = GRID_DISHES): FoodDishes =>
  useRanked(action, GRID_KITCHENS, inTurns, limit)

/** Asks again for the kitchens and their menus. */
export function useRetryDishes() {
  const queryClient = useQueryClient()
  const {near, menu} = FOOD_QUERY_KEYS
  return () =>
    Promise.all(
      [near, menu].map(key => queryClient.refetchQueries({type: 'active', queryKey: [key]})),
    )
}
