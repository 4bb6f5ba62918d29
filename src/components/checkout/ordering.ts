import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {
  type BasketPurchase,
  createBulkCheckout,
  createCheckoutSession,
  getBasket,
  type ProductPurchase,
} from '@/lib/api/mirvak/commerce/basket'
import {getBuyerOrders} from '@/lib/api/mirvak/commerce/orders'
import {createKeyed} from '@/lib/api/mirvak/commerce/request'
import type {CheckoutSession, CommerceOrder} from '@/lib/api/mirvak/commerce/types'
import {kindOf} from '@/lib/errors/kinds'
import {settleWithin} from '@/platform/settle'
import {refresh} from '@/state/queries/commerce/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/queries/commerce/keys'

interface Road<Purchase> {
  send: (purchase: Purchase) => Promise<CheckoutSession>
  /** Notes how things stand before the order, and returns what finds out whether it was made. */
  watch: (purchase: Purchase) => () => Promise<boolean>
  onOrdered: () => void
}

/** The buyer has been waiting already. */
const LOOKS_FOR_MS = 4000

/** Without an answer nobody knows whether the order exists. */
const isOpenQuestion = (error: unknown) => ['offline', 'trouble'].includes(kindOf(error) ?? '')

/**
 * Places orders, and none of them twice. Where an answer was lost, it looks whether the order exists, at
 * once and again before the next try. It then gives nothing, and the buyer finds it among the purchases.
 */
export function createOrdering<Purchase extends {requestKey?: string}>({
  send,
  watch,
  onOrdered,
}: Road<Purchase>) {
  const sendKeyed = createKeyed(send)
  let wasMade: (() => Promise<boolean>) | undefined
  const ordered = () => {
    wasMade = undefined
    onOrdered()
  }
  return async (purchase: Omit<Purchase, 'requestKey'>): Promise<CheckoutSession | undefined> => {
    if (wasMade && (await wasMade())) return void ordered()
    const look = wasMade ?? watch(purchase as Purchase)
    try {
      const session = await sendKeyed(purchase)
      ordered()
      return session
    } catch (error) {
      wasMade = isOpenQuestion(error) ? look : undefined
      if (wasMade && (await settleWithin(LOOKS_FOR_MS, look(), false))) return void ordered()
      throw error
    }
  }
}

/** What an order changes. Nobody waits for it: the order stands, whatever becomes of this. */
export const afterOrder = (queryClient: QueryClient) =>
  refresh(queryClient, [KEYS.basket, KEYS.basketSummary, KEYS.buyerOrders, KEYS.savedAddresses])

/** The orders that the app has seen, if it has. */
function knownOrders(queryClient: QueryClient): Set<string> | undefined {
  const lists = queryClient.getQueriesData<{pages: {orders: CommerceOrder[]}[]}>({
    queryKey: [KEYS.buyerOrders],
  })
  const pages = lists.flatMap(([, list]) => list?.pages ?? [])
  return pages.length ? new Set(pages.flatMap(({orders}) => orders.map(({id}) => id))) : undefined
}

/** Buys one product, past the basket. */
export function useOrderProduct() {
  const queryClient = useQueryClient()
  const [order] = useState(() =>
    createOrdering({
      send: (purchase: ProductPurchase) => createCheckoutSession(purchase),
      watch({productId}) {
        const known = knownOrders(queryClient)
        return async () => {
          if (!known) return false
          const {orders} = await getBuyerOrders()
          return orders.some(one => one.productId === productId && !known.has(one.id))
        }
      },
      onOrdered: () => afterOrder(queryClient),
    }),
  )
  return order
}

/** Buys lines of the basket. An order takes them out of it. */
export function useOrderBasket() {
  const queryClient = useQueryClient()
  const [order] = useState(() =>
    createOrdering({
      send: (purchase: BasketPurchase) => createBulkCheckout(purchase),
      watch:
        ({basketItemIds}) =>
        async () => {
          const {items} = await getBasket()
          return !items.some(({id}) => basketItemIds.includes(id))
        },
      onOrdered: () => afterOrder(queryClient),
    }),
  )
  return order
}
