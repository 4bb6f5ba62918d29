import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {coverOf} from '@/lib/shop/listings/cover'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {rowsOf} from '@/state/trade/queries/pages'

export interface CatalogItem {
  kind: 'product' | 'service'
  id: string
  title: string
  /** There is none where it is told on request. */
  price: number | null
  currency: string
  status: string
  picture?: string
}

const itemOf = (kind: CatalogItem['kind'], listing: CommerceProduct | Service): CatalogItem => {
  const {id, title, currency, status, images} = listing
  return {
    kind,
    id,
    title,
    price: kind === 'service' ? fixedPriceOf(listing) : listing.price,
    currency: currency ?? '',
    status,
    picture: coverOf({images}),
  }
}

/** One of each in turn, then the rest of the longer list. */
export const interleave = <Item>(first: Item[], second: Item[]): Item[] =>
  Array.from({length: Math.max(first.length, second.length)}, (_, at) => [
    ...first.slice(at, at + 1),
    ...second.slice(at, at + 1),
  ]).flat()

/** Everything that the seller offers now. */
export function useCatalogItems() {
  const did = useSession().currentAccount?.did ?? ''
  const goods = useSellerProductsQuery(did, 'active', did !== '')
  const offers = useServicesQuery({status: 'active'})
  const products = rowsOf(goods.data, page => page.products).map(one => itemOf('product', one))
  const services = (offers.data ?? []).map(one => itemOf('service', one))
  const mixed = interleave(products, services)
  return {
    products,
    services,
    mixed,
    total: mixed.length,
    more: Boolean(goods.data?.pages.at(-1)?.hasMore),
    pictures: mixed.flatMap(({picture}) => picture ?? []),
    isLoading: goods.isLoading || offers.isLoading,
    isError: goods.isError || offers.isError,
    refetch: () => Promise.all([goods.refetch(), offers.refetch()]),
    readOn: () => {
      if (goods.hasNextPage && !goods.isFetching) void goods.fetchNextPage()
    },
  }
}
