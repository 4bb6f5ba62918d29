import {keepPreviousData, useInfiniteQuery, useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {kindOf} from '@/lib/errors/kinds'
import {
  approveReturn,
  createReturn,
  getReturn,
  getReturns,
  type OrderReturn,
  receiveReturn,
  refundReturn,
  rejectReturn,
  shipReturn,
} from '@/lib/orders/api/returns'
import {keepIntent} from '@/state/kept-intents'
import {withMore} from '@/state/queries/with-more'
import {
  staysGone,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
  withoutWithheld,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {rowsOf, useToLastPage} from '@/state/trade/queries/pages'
import {useSureChange, useSureMutation} from '@/state/trade/queries/sure'
import {keysOfOrder} from './orders'

const {returns, returnDetail, buyerOrders, dispute, disputes} = COMMERCE_QUERY_KEYS

const PAGE_SIZE = 20

/** The pages of another status stay on show until the first of this one is there. */
export function useReturnsQuery(
  role = 'seller',
  status?: string,
  sellerDid?: string,
  enabled = true,
) {
  const queryClient = useQueryClient()
  const queryKey = [returns, role, status, sellerDid]
  const query = useInfiniteQuery({
    queryKey,
    queryFn: ({pageParam}) =>
      getReturns(role, status, undefined, {limit: PAGE_SIZE, offset: pageParam, sellerDid}).catch(
        staysGone(queryClient, queryKey),
      ),
    initialPageParam: 0,
    getNextPageParam: (last, pages) =>
      (last.returns ?? []).length < PAGE_SIZE
        ? undefined
        : pages.reduce((loaded, page) => loaded + (page.returns ?? []).length, 0),
    staleTime: 30_000,
    refetchOnWindowFocus: true,
    placeholderData: keepPreviousData,
    enabled,
  })
  return withoutWithheld(query)
}

/** In these the next step is the shop's: to answer, or to give the money back. */
const WAITING: OrderReturn['status'][] = ['pending', 'shipped_back', 'received']

/** Nobody sends a file back: once it is approved, its buyer waits for the money. */
const waitsForShop = ({status, deliveryMethod}: OrderReturn) =>
  WAITING.includes(status) || (status === 'approved' && deliveryMethod === 'digital')

export function useWaitingReturns(enabled = true) {
  const query = useReturnsQuery('seller', undefined, undefined, enabled)
  useToLastPage(query)
  const all = rowsOf(query.data, page => page.returns ?? [])
  return withMore(query, {returns: all.filter(waitsForShop)})
}

/** The app's own road is the list of returns; after a lost answer `useReturnActions` looks once. */
export const useReturnQuery = (id: string) =>
  useCommerceQuery([returnDetail, id], () => getReturn(id), {enabled: id})

/** Whoever has asked before finds that one on the order's page. */
export const useCreateReturnMutation = () =>
  useSettlingMutation(createReturn, () => [returns, buyerOrders])

/** Gives whether the shop had been asked before. */
export function useSureCreateReturnMutation() {
  const {mutateAsync, isPending} = useCreateReturnMutation()
  const makeSure = useSureChange([returns, buyerOrders])
  return {
    isPending,
    async mutateAsync(wanted: Parameters<typeof createReturn>[0]): Promise<{wasAsked: boolean}> {
      let wasAsked = false
      const ask = () =>
        mutateAsync(wanted).catch(error => {
          wasAsked = error instanceof Error && error.message.includes('already')
          if (!wasAsked) throw error
        })
      const {orderId, reasonCategory, notes = ''} = wanted
      await makeSure(ask, async () => {
        const asked = (await getReturns('buyer')).returns?.find(one => one.orderId === orderId)
        return asked?.reasonCategory === reasonCategory && (asked.notes ?? '') === notes
      })
      return {wasAsked}
    },
  }
}

const changed = ({id}: {id: string}) => [returns, [returnDetail, id]]

export const useApproveReturnMutation = () => useCommerceMutation(approveReturn, changed)
export const useRejectReturnMutation = () => useCommerceMutation(rejectReturn, changed)
export const useShipReturnMutation = () => useCommerceMutation(shipReturn, changed)
export const useSureShipReturnMutation = () =>
  useSureMutation(
    useShipReturnMutation(),
    async ({id}) => (await getReturn(id)).status === 'shipped_back',
    [returns],
  )

/** For a seller who notes that the thing is back; the app's own road is the refund. */
export const useReceiveReturnMutation = () => useCommerceMutation(receiveReturn, changed)

type ReturnRefund = Parameters<typeof refundReturn>[0]

/** The answer can get lost although the money went back: then the return itself tells. */
async function refundSurely(input: ReturnRefund) {
  try {
    return await refundReturn(input)
  } catch (error) {
    if (kindOf(error) === 'refused') throw error
    const now = await getReturn(input.id).catch(() => undefined)
    if (now?.status === 'refunded') return now
    throw error
  }
}
const refund = createKeyed(refundSurely, keepIntent('refunded return'), ({id}) => id)

export const useRefundReturnMutation = () =>
  useCommerceMutation(refund, ({id, orderId = ''}) => [
    ...changed({id}),
    // Once all is paid back, nothing is argued over any more.
    dispute,
    disputes,
    ...keysOfOrder({orderId}),
  ])
