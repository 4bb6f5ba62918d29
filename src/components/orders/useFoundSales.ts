import {useReadOn} from '@/components/List/useReadOn'
import {receiverOf} from '@/lib/orders/buyer'
import {findByWords} from '@/lib/strings/find'
import {plainText} from '@/lib/strings/plain'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useSalesSearch, useSellerOrdersFlat} from '@/state/orders/queries/orders'
import {withMore} from '@/state/queries/with-more'
import {useScopedProjectId} from '@/state/studio/rooms/scope'
import {useBuyerName} from './useBuyerName'

interface Options {
  status: string | undefined
  /** What is searched for. */
  words: string
  isWanted?: (order: CommerceOrder) => boolean
}

/**
 * A shop's orders, and those that fit what was typed. A search reads on in a list of its own until there is a screenful,
 * or the one order whose number was typed.
 */
export function useFoundSales({status, words, isWanted = () => true}: Options) {
  const buyerNameOf = useBuyerName()
  const projectId = useScopedProjectId()
  const isSearching = words !== ''
  const list = useSellerOrdersFlat(status, true, projectId)
  const search = useSalesSearch(status, isSearching, projectId)
  // What is there already can be looked through at once.
  const {orders: all} = isSearching && search.data ? search : list
  const orders = all.filter(isWanted)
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
  useReadOn(pages, isSearching, found.length)
  return {orders, found, query: pages}
}
