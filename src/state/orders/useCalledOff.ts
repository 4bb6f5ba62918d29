import {useQueryClient} from '@tanstack/react-query'
import {isMealOver} from '@/lib/food/status'
import {getOrder} from '@/lib/orders/api/orders'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {whileSignedIn} from '@/state/cache/toggle'
import {FOOD_QUERY_KEYS} from '@/state/food/queries/keys'
import {useChanges} from '@/state/shell/noticed'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

/** Under these an order is read, and changed, on pages of its own. */
const PAGES = [COMMERCE_QUERY_KEYS.order, FOOD_QUERY_KEYS.order]

/**
 * For a list of what is under way, which only lacks what is over: `tell` gets the orders that the other side has called
 * off since somebody last looked, and not those whose end they know from the order's own page, or have brought about.
 */
export function useCalledOff(
  orders: CommerceOrder[] | undefined,
  tell: (orders: CommerceOrder[]) => void,
  isInFront: boolean,
) {
  const queryClient = useQueryClient()
  const isKnown = ({id, status}: CommerceOrder) =>
    isMealOver(status) ||
    PAGES.some(page => isMealOver(queryClient.getQueryData<CommerceOrder>([page, id])?.status))
  const ask = async (gone: CommerceOrder[]) => {
    const isHere = whileSignedIn()
    const now = await Promise.all(gone.map(({id}) => getOrder(id).catch(() => undefined)))
    const off = gone.filter((_, at) => ['cancelled', 'refunded'].includes(now[at]?.status ?? ''))
    if (off.length && isHere()) tell(off)
  }
  useChanges(
    orders,
    (now, before) =>
      void ask(before.filter(order => !isKnown(order) && now.every(({id}) => id !== order.id))),
    isInFront,
  )
}
