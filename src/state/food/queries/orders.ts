import {type QueryClient, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  checkoutFood,
  type FoodCheckoutRequest,
  moveFoodOrder,
  readFoodOrder,
  readFoodOrderRow,
  readKitchenOrders,
  readMyOpenFoodOrders,
} from '@/lib/food/api/requests'
import {isFinalFoodStatus, isMealOver} from '@/lib/food/status'
import {cancelOrder} from '@/lib/orders/api/orders'
import type {AnyOrderStatus, CommerceOrder} from '@/lib/trade/api/types'
import {settleWithin} from '@/platform/settle'
import {keepIntent, lostIntentOf} from '@/state/kept-intents'
import {keysOfOrder, showStanding} from '@/state/orders/queries/orders'
import {giveToCook} from '@/state/team/cook'
import {
  refresh,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {correctLists} from '@/state/trade/queries/pages'
import {FOOD_FRESH_MS, FOOD_POLL_MS, FOOD_QUERY_KEYS as KEYS} from './keys'

const {buyerOrders} = COMMERCE_QUERY_KEYS
/** Where its buyer meets it besides its page. */
const LISTS = [buyerOrders, KEYS.myOrders]

/** Until nothing more happens to it by itself. */
const pollOf = (order?: Partial<CommerceOrder> | null) =>
  isFinalFoodStatus(order?.status) ? false : FOOD_POLL_MS

/** An order of food as its buyer follows it. */
export function useFoodOrderQuery(orderId: string, enabled = true) {
  const queryClient = useQueryClient()
  const queryKey = [KEYS.order, orderId]
  return useQuery({
    queryKey,
    async queryFn() {
      const before = queryClient.getQueryData<CommerceOrder>(queryKey)
      return correctLists(queryClient, LISTS, 'orders', await readFoodOrder(orderId, before))
    },
    enabled: enabled && Boolean(orderId),
    staleTime: FOOD_FRESH_MS,
    refetchInterval: ({state}) => pollOf(state.data),
    refetchOnWindowFocus: 'always',
  })
}

/**
 * What the kitchen alone tells of it. The app's own road is `useSteps`, which looks once after a lost
 * answer.
 */
export const useFoodOrderRowQuery = (orderId: string, enabled = true) =>
  useCommerceQuery([KEYS.orderRow, orderId], () => readFoodOrderRow(orderId), {
    enabled: enabled && orderId,
    staleTime: FOOD_FRESH_MS,
    refetchInterval: pollOf,
    retry: false,
  })

const live = (poll: boolean) => ({
  isOwn: true,
  staleTime: FOOD_FRESH_MS,
  refetchInterval: () => poll && FOOD_POLL_MS,
  refetchOnWindowFocus: poll && ('always' as const),
})

export function useMyOpenFoodOrdersQuery(poll: boolean) {
  const queryClient = useQueryClient()
  const ask = async () => {
    const before = queryClient.getQueryData<CommerceOrder[]>([KEYS.myOrders]) ?? []
    const orders = await readMyOpenFoodOrders()
    for (const order of orders) correctLists(queryClient, [buyerOrders], 'orders', order)
    // What has left the kitchen's list has ended, and nothing here says how.
    const hasEnded = before.some(({id}) => orders.every(order => order.id !== id))
    if (hasEnded) void refresh(queryClient, [buyerOrders])
    return orders
  }
  return useCommerceQuery([KEYS.myOrders], ask, live(poll))
}

const NO_MEALS: CommerceOrder[] = []
/** The kitchen can leave a meal open that was fetched and eaten. */
const isUnderWay = ({status}: CommerceOrder) => !isMealOver(status)

/** Those that are still to come, for a page in front: it goes on asking for as long as there are any. */
export function useOpenMeals(isInFront: boolean): CommerceOrder[] {
  const {data: known = NO_MEALS} = useMyOpenFoodOrdersQuery(false)
  const {data = NO_MEALS} = useMyOpenFoodOrdersQuery(isInFront && known.some(isUnderWay))
  return data.filter(isUnderWay)
}

export const useKitchenOrdersQuery = (poll: boolean, enabled = true) =>
  useCommerceQuery([KEYS.kitchen], () => readKitchenOrders(), {...live(poll), enabled})

/** Wherever an order of food shows. */
const placesOf = ({orderId}: {orderId: string}) => [
  [KEYS.order, orderId],
  [KEYS.orderRow, orderId],
  ...keysOfOrder({orderId}),
]

/** For what changes an order from outside; the app's own changes refresh it by themselves. */
export function useInvalidateOrder() {
  const queryClient = useQueryClient()
  return (orderId: string) => refresh(queryClient, placesOf({orderId}))
}

/** What a new order changes. */
export const AFTER_FOOD_ORDER = LISTS

export type Meal = Omit<FoodCheckoutRequest, 'requestKey'>

/** A door is where it lies: without a network, the phone doesn't know what its street is called. */
const wishOf = (meal: {address?: object}) => ({
  ...meal,
  address: meal.address && {...meal.address, text: ''},
})

export const isSameMeal = (a: Meal, b: Meal) =>
  JSON.stringify(wishOf(a)) === JSON.stringify(wishOf(b))

const formOf = ({sellerDid}: Pick<Meal, 'sellerDid'>) => `meal ${sellerDid}`

/** The same wish makes one order, also when an answer was lost. */
const keepMeal = (meal: Meal) => keepIntent(formOf(meal))(wishOf(meal))
const sendOnce = (meal: Meal) => createKeyed(checkoutFood, () => keepMeal(meal))(meal)

/** Another meal of the same kitchen whose answer was lost, also before the app was ended. */
export const lostMealOf = (meal: Meal) => lostIntentOf(formOf(meal), wishOf(meal))

/** The buyer has been waiting already. */
const LOOKS_FOR_MS = 4000

async function isOver(orderId: string | null) {
  const row = orderId && (await settleWithin(LOOKS_FOR_MS, readFoodOrderRow(orderId), null))
  return !!row && isMealOver(row.status)
}

/** The order that a known key stands for can be eaten by now, or called off: then another one is wished. */
async function placeMeal(meal: Meal) {
  const {isAgain} = keepMeal(meal)
  const placed = await sendOnce(meal)
  return isAgain && (await isOver(placed.orderId)) ? sendOnce(meal) : placed
}

export const useFoodCheckoutMutation = () => useCommerceMutation(placeMeal, AFTER_FOOD_ORDER)

type Kitchen = CommerceOrder[] | undefined

/** Gives one order of the kitchen's list a status, if it has the `expected` one; answers which one it had. */
function restatus(
  queryClient: QueryClient,
  orderId: string,
  status: AnyOrderStatus,
  expected?: AnyOrderStatus,
) {
  const before = queryClient
    .getQueryData<Kitchen>([KEYS.kitchen])
    ?.find(({id}) => id === orderId)?.status
  queryClient.setQueryData<Kitchen>([KEYS.kitchen], orders =>
    orders?.map(order =>
      order.id === orderId && order.status === (expected ?? order.status)
        ? {...order, status}
        : order,
    ),
  )
  return before
}

/**
 * A step of the kitchen, which shows at once. A refusal takes back that order's status alone, and can mean
 * that it has moved on: it is asked for again then, too.
 */
export function useMoveFoodOrderMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: moveFoodOrder,
    onMutate: async ({orderId, status}) => {
      await queryClient.cancelQueries({queryKey: [KEYS.kitchen]})
      return restatus(queryClient, orderId, status)
    },
    onError: (_error, {orderId, status}, before) => {
      if (before) restatus(queryClient, orderId, before, status)
    },
    onSuccess: (_data, {orderId, status}) => {
      if (status === 'preparing') void giveToCook(queryClient, {orderId})
    },
    onSettled: (_data, _error, order) => void refresh(queryClient, placesOf(order)),
  })
}

/** Calls an order off, of food or of goods. */
export function useCancelOrderAsBuyerMutation() {
  const queryClient = useQueryClient()
  return useSettlingMutation(
    async ({orderId}: {orderId: string}) => {
      await cancelOrder(orderId)
      showStanding(queryClient, orderId, {status: 'cancelled'})
    },
    order => [...placesOf(order), KEYS.myOrders],
  )
}
