import {queryOptions} from '@tanstack/react-query'
import {findFoodNear, type KitchenOrder, readFoodMenu, readKitchenOf} from '@/lib/food/api/requests'
import type {Point} from '@/lib/places/geocode'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {FOOD_QUERY_KEYS as KEYS, roundedPoint} from './keys'

/** The kitchens around a point, without those of people whom the user avoids. */
export function useFoodNearQuery(point: Point | null) {
  const near = point && roundedPoint(point)
  return useCommerceQuery(
    [KEYS.near, near?.lat ?? null, near?.lng ?? null],
    () => findFoodNear(near!),
    {staleTime: STALE.MINUTES.ONE, enabled: near !== null, select: useWelcome()},
  )
}

const MENU_FRESH = {staleTime: STALE.MINUTES.FIVE}

export const useFoodMenuQuery = (handle = '') =>
  useCommerceQuery([KEYS.menu, handle], () => readFoodMenu(handle), {
    ...MENU_FRESH,
    enabled: handle,
  })

/** The same for several kitchens at once. */
export const foodMenuOptions = (handle: string) =>
  queryOptions({
    queryKey: [KEYS.menu, handle],
    queryFn: () => readFoodMenu(handle),
    ...MENU_FRESH,
  })

/** The kitchen of an order. */
export const useKitchenQuery = (order?: KitchenOrder) =>
  useCommerceQuery([KEYS.menu, 'of', order?.sellerDid], () => readKitchenOf(order!), {
    ...MENU_FRESH,
    enabled: order?.sellerDid ?? false,
  })
