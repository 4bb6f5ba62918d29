import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {kindOf} from '@/lib/errors/kinds'
import {
  addOrderNote,
  getBuyerOrders,
  getOrder,
  getOrderTimeline,
  getSalesSummary,
  getSellerOrders,
  type OrderMove,
  type Refund,
  refundOrder,
  updateOrderStatus,
} from '@/lib/orders/api/orders'
import {isUnderWay} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useCurrentDay} from '@/state/device/tick'
import {FOOD_QUERY_KEYS} from '@/state/food/queries/keys'
import {keepIntent} from '@/state/kept-intents'
import {withMore} from '@/state/queries/with-more'
import {
  refresh,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {
  correctLists,
  findListed,
  putInPages,
  rowsOf,
  useCommercePages,
  useSoughtPages,
} from '@/state/trade/queries/pages'
import {AFTER_A_SALE} from './after-sale'

export const useSellerOrdersQuery = (status?: string, enabled = true, projectId?: string) =>
  useCommercePages(
    [KEYS.sellerOrders, status, ...(projectId ? [projectId] : [])],
    cursor => getSellerOrders({status, cursor, limit: '20', projectId}),
    {staleTime: 60_000, enabled, isOwn: true, refetchOnWindowFocus: true},
  )

export function useSellerOrdersFlat(status?: string, enabled?: boolean, projectId?: string) {
  const query = useSellerOrdersQuery(status, enabled, projectId)
  return withMore(query, {orders: rowsOf(query.data, ({orders}) => orders)})
}

/** For a search. */
export function useSalesSearch(status: string | undefined, isOn: boolean, projectId?: string) {
  const query = useSoughtPages(
    [KEYS.soughtOrders, status, projectId],
    (cursor, limit) => getSellerOrders({status, cursor, limit, projectId}),
    isOn,
  )
  return withMore(query, {orders: rowsOf(query.data, ({orders}) => orders)})
}

export const useBuyerOrdersQuery = (status?: string, enabled = true) =>
  useCommercePages(
    [KEYS.buyerOrders, status],
    cursor => getBuyerOrders({status, cursor, limit: '20'}),
    {staleTime: 60_000, enabled, refetchOnWindowFocus: true},
  )

export function useBuyerOrdersFlat(status?: string, enabled?: boolean) {
  const query = useBuyerOrdersQuery(status, enabled)
  return withMore(query, {orders: rowsOf(query.data, ({orders}) => orders)})
}

const ORDER_LISTS = [KEYS.sellerOrders, KEYS.buyerOrders]
const ALL_LISTS = [...ORDER_LISTS, KEYS.soughtOrders]

const isArguedOver = ({status}: CommerceOrder) => status === 'disputed'

/** `isFollowed`: it is asked for again and again, as long as it is under way. */
export function useOrderQuery(orderId: string, isFollowed = true) {
  const queryClient = useQueryClient()
  const ask = async () => {
    const last = queryClient.getQueryData<CommerceOrder>([KEYS.order, orderId])
    const order = await getOrder(orderId)
    // The other side has ended it, and the rows below still tell of a dispute.
    if (last && isArguedOver(last) && !isArguedOver(order)) {
      void refresh(queryClient, [KEYS.disputes, KEYS.returns])
    }
    putInPages(queryClient, KEYS.soughtOrders, 'orders', order)
    return correctLists(queryClient, ORDER_LISTS, 'orders', order)
  }
  return useCommerceQuery<CommerceOrder>([KEYS.order, orderId], ask, {
    staleTime: 30_000,
    enabled: orderId,
    refetchOnWindowFocus: true,
    refetchInterval: order =>
      isFollowed && !!order && (isUnderWay(order) || isArguedOver(order)) && 30_000,
    known: () => findListed(queryClient, ALL_LISTS, 'orders', orderId),
  })
}

/** What came in today is another sum tomorrow. */
export const useSalesSummaryQuery = (enabled = true) =>
  useCommerceQuery([KEYS.salesSummary, useCurrentDay()], getSalesSummary, {
    staleTime: 120_000,
    gcTime: 300_000,
    enabled,
  })

/** Wherever an order shows. */
export const keysOfOrder = ({orderId}: {orderId: string}) => [
  [KEYS.order, orderId],
  FOOD_QUERY_KEYS.kitchen,
  ...AFTER_A_SALE,
]

export const useUpdateOrderStatusMutation = () =>
  useCommerceMutation(
    ({orderId, ...move}: OrderMove & {orderId: string}) => updateOrderStatus(orderId, move),
    keysOfOrder,
  )

const STANDING = [
  'status',
  'confirmedAt',
  'paidAt',
  'deliveredAt',
  'trackingNumber',
  'sellerNotes',
] as const

/** How an order stands after a move: until it was read anew, its page and its rows would offer what is done already. */
export function showStanding(queryClient: QueryClient, id: string, now: Partial<CommerceOrder>) {
  const told = Object.fromEntries(STANDING.flatMap(name => (now[name] ? [[name, now[name]]] : [])))
  queryClient.setQueryData<CommerceOrder>([KEYS.order, id], order => order && {...order, ...told})
  for (const root of ALL_LISTS) {
    const row = findListed<CommerceOrder>(queryClient, [root], 'orders', id)
    if (row) putInPages(queryClient, root, 'orders', {...row, ...told})
  }
  queryClient.setQueryData<CommerceOrder[]>([FOOD_QUERY_KEYS.kitchen], meals =>
    meals?.map(meal => (meal.id === id ? {...meal, ...told} : meal)),
  )
}

/** The answer can get lost although the money went back: then the order itself tells. */
async function refundSurely(refund: Refund) {
  try {
    return await refundOrder(refund)
  } catch (error) {
    if (kindOf(error) === 'refused') throw error
    const now = await getOrder(refund.orderId).catch(() => undefined)
    if (now?.status === 'refunded') return now
    throw error
  }
}
/** Whoever comes back to the page, or to the app, and tries again still means the same refund. */
const refund = createKeyed(refundSurely, keepIntent('refund'), ({orderId}) => orderId)

export function useRefundOrderMutation() {
  const queryClient = useQueryClient()
  return useSettlingMutation(async (asked: Refund) => {
    showStanding(queryClient, asked.orderId, await refund(asked))
  }, keysOfOrder)
}

/** For a list of all that happened to an order; the app has none. */
export const useOrderTimelineQuery = (orderId: string) =>
  useCommerceQuery([KEYS.orderTimeline, orderId], () => getOrderTimeline(orderId), {
    staleTime: 30_000,
    enabled: orderId,
  })

/** For notes that only the seller sees; the app has no page for them. */
export const useAddOrderNoteMutation = () =>
  useCommerceMutation(
    ({orderId, text}: {orderId: string; text: string}) => addOrderNote(orderId, text),
    ({orderId}) => [
      [KEYS.orderTimeline, orderId],
      [KEYS.order, orderId],
    ],
  )
