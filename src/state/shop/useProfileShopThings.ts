import {isStay} from '@/lib/bookings/api/archetype'
import {
  type MarketThing,
  type Stalls,
  thingOfProduct,
  thingOfService,
} from '@/lib/shop/market/things'
import {withSeller} from '@/lib/shop/with-seller'
import {useSellerPublicServicesQuery} from '@/state/bookings/queries/services/services'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {rowsOf} from '@/state/trade/queries/pages'

/** On a profile everything is offered under the name of the profile. */
const NO_STALLS: Stalls = new Map()

/** What an account sells and offers, the newest first, with the query of its products. */
export function useProfileShopThings(did: string) {
  const query = useSellerProductsQuery(did, 'active')
  const offered = useSellerPublicServicesQuery({sellerDid: did})
  const {data: profile} = useProfileQuery({did})
  const {handle, displayName, avatar} = profile ?? {}
  const seller = {sellerHandle: handle, sellerDisplayName: displayName, sellerAvatar: avatar}
  const products = rowsOf(query.data, page => page.products)
  const services = offered.data?.services ?? []
  const sold: MarketThing[] = products.flatMap(
    one => thingOfProduct(withSeller(one, seller), NO_STALLS) ?? [],
  )
  // The next page can have products that are newer than these services: nothing moves away under the finger.
  const since = (query.hasNextPage && sold.at(-1)?.createdAt) || 0
  const booked = services
    .flatMap(one => thingOfService(withSeller(one, seller), NO_STALLS, isStay(one)) ?? [])
    .filter(({createdAt}) => createdAt >= since)
  return {
    things: [...sold, ...booked].sort((a, b) => b.createdAt - a.createdAt),
    query,
    isLoading: query.isLoading || offered.isLoading,
    refetch: () => Promise.all([query.refetch(), offered.refetch()]),
  }
}
