import type {CommerceProduct} from '@/lib/trade/api/types'
import {useOwnStoreQuery, useStoreCurrency} from '@/state/money/queries/seller'
import {useSession} from '@/state/session'
import {rowsOf, useToLastPage} from '@/state/trade/queries/pages'
import {useSellerProductsQuery} from './queries/products'

/** A shop of two hundred things: what comes after them is hardly in yet another currency. */
const MOST_PAGES = 10

/**
 * In which currencies the account's things are priced. What it adds next will be in the shop's own, which stands first.
 * Nothing until all that is known.
 */
export function useSoldIn(counts: (thing: CommerceProduct) => boolean = () => true): string[] {
  const {data: store} = useOwnStoreQuery()
  const {currency: own} = useStoreCurrency()
  const things = useSellerProductsQuery(useSession().currentAccount?.did ?? '')
  useToLastPage(things, MOST_PAGES)
  if (!store || !things.data) return []
  const priced = rowsOf(things.data, ({products}) => products).filter(
    thing => thing.status !== 'archived' && counts(thing),
  )
  return [...new Set([own, ...priced.map(({currency}) => currency.toUpperCase())])]
}
