import {useReadOn} from '@/components/List/useReadOn'
import {receiverOf} from '@/lib/orders/buyer'
import {stepOf} from '@/lib/orders/sale'
import {type OrderStep, statusesOf, TO_DO} from '@/lib/orders/statuses'
import {findByWords} from '@/lib/strings/find'
import {plainText} from '@/lib/strings/plain'
import {useSalesSearch, useSellerOrdersFlat} from '@/state/orders/queries/orders'
import {withMore} from '@/state/queries/with-more'
import {useScopedProjectId} from '@/state/studio/rooms/scope'
import {useBuyerName} from './useBuyerName'

interface Options {
  /** Those at which the orders stand; none for all orders. */
  steps: readonly OrderStep[]
  /** What is searched for. */
  words: string
}

/**
 * A shop's orders, and those that fit what was typed. A search reads on in a list of its own until there is a screenful,
 * or the one order whose number was typed. So does a filter: much of a page can stand elsewhere.
 */
export function useFoundSales({steps, words}: Options) {
  const buyerNameOf = useBuyerName()
  const projectId = useScopedProjectId()
  const isSearching = words !== ''
  // What is paid can count as confirmed before its seller has said yes.
  const status = statusesOf(steps.includes('confirm') ? TO_DO : steps).join() || undefined
  const list = useSellerOrdersFlat(status, true, projectId)
  const search = useSalesSearch(status, isSearching, projectId)
  // What is there already can be looked through at once.
  const {orders: all} = isSearching && search.data ? search : list
  // One that was just sent stays until the list is read anew: its sheet is still closing.
  const isElsewhere = (step?: OrderStep) => !step || (TO_DO.includes(step) && !steps.includes(step))
  const orders = steps.length ? all.filter(order => !isElsewhere(stepOf(order))) : all
  const found = findByWords(orders, words, order =>
    // Some have it sent to somebody else, who then calls the shop.
    [
      order.orderNumber,
      order.productTitle,
      order.serviceTitle,
      buyerNameOf(order),
      receiverOf(order),
    ].join(' '),
  )
  const number = plainText(words).replace(/^#/, '')
  const isFound = found.some(({orderNumber}) => plainText(orderNumber ?? '') === number)
  const query = isSearching ? search : list
  const pages = withMore(query, {hasNextPage: query.hasNextPage && !(isSearching && isFound)})
  useReadOn(pages, isSearching || steps.length > 0, found.length)
  return {orders, found, query: pages}
}
