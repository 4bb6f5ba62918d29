import type {QueryClient} from '@tanstack/react-query'
import {createTyped} from '@/base/account-scope'
import {AbortError} from '@/lib/errors/kinds'
import {readMyOpenFoodOrders} from '@/lib/food/api/requests'
import {isMealOver} from '@/lib/food/status'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {settleWithin} from '@/platform/settle'
import {whileSignedIn} from '@/state/cache/toggle'
import {FOOD_QUERY_KEYS} from '@/state/food/queries/keys'
import {isSameMeal, lostMealOf, type Meal} from '@/state/food/queries/orders'
import {isOpenQuestion} from '@/state/orders/checkout/ordering'

interface Lost {
  meal: Meal
  /** What its buyer had ordered before. */
  known: ReadonlySet<string>
}

/** A meal that was ordered in cash, and whose answer never came. */
const lost = createTyped<Lost | undefined>(() => undefined)

const lostAt = ({sellerDid}: Meal) => {
  const now = lost.get()
  return now?.meal.sellerDid === sellerDid ? now : undefined
}

/** The kitchens that are being asked for a meal just now: it is not lost yet. */
const asked: string[] = []

const PATIENCE = 4000
const idsOf = (orders: CommerceOrder[]) => new Set(orders.map(({id}) => id))

/** The open meals as the app knows them, unless there are newer ones. */
function knownMeals(queryClient: QueryClient): ReadonlySet<string> | undefined {
  const {data, isInvalidated} =
    queryClient.getQueryState<CommerceOrder[]>([FOOD_QUERY_KEYS.myOrders]) ?? {}
  return data && !isInvalidated ? idsOf(data) : undefined
}

/** Whoever can't be told of them now can order all the same. */
const readKnown = () => settleWithin(PATIENCE, readMyOpenFoodOrders().then(idsOf), undefined)

/** Sends a meal, and notes it when nobody can tell whether it was ordered. */
export async function sendMeal<T>(
  queryClient: QueryClient,
  meal: Meal,
  send: (meal: Meal) => Promise<T>,
): Promise<T> {
  // The first try of the same meal may have been heard, and stand in the list by now.
  const isCurrent = whileSignedIn()
  const known = lostAt(meal)?.known ?? knownMeals(queryClient) ?? (await readKnown())
  if (!isCurrent()) throw new AbortError('Another account is here')
  asked.push(meal.sellerDid)
  try {
    const sent = await send(meal)
    lost.set(undefined)
    return sent
  } catch (error) {
    lost.set(isOpenQuestion(error) && known ? {meal, known} : undefined)
    throw error
  } finally {
    asked.splice(asked.indexOf(meal.sellerDid), 1)
  }
}

/**
 * The lost meal, when its kitchen has it after all and another one is wished there now: with one more dish,
 * paid otherwise, or brought to another door. The same wish needs no look: its key makes it the same order.
 */
export async function findLostMeal(meal: Meal): Promise<CommerceOrder | undefined> {
  const before = lostAt(meal)
  const kept = asked.includes(meal.sellerDid) ? undefined : lostMealOf(meal)
  if (!kept || (before && isSameMeal(before.meal, meal))) return undefined
  // After a restart only the time tells it from what was ordered before.
  const isNew = ({id, createdAt}: CommerceOrder) =>
    before ? !before.known.has(id) : Date.parse(createdAt) > kept.since
  const orders = await readMyOpenFoodOrders()
  lost.set(undefined)
  kept.end()
  return orders.find(
    order => order.sellerDid === meal.sellerDid && isNew(order) && !isMealOver(order.status),
  )
}
