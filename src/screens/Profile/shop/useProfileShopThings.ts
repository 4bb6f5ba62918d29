import {readServiceArchetype} from '@/lib/api/mirvak/bookings/archetype'
import {type MarketThing, type Stalls, thingOfProduct, thingOfService} from '@/lib/market/things'
import {rowsOf} from '@/state/queries/commerce/pages'
import {useSellerProductsQuery} from '@/state/queries/commerce/products'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useSellerPublicServicesQuery} from '@/state/queries/services/services'
import {withSeller} from './with-seller'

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
  const isStay = (service: object) => readServiceArchetype(service).bookingUnit === 'night'
  const things: MarketThing[] = [
    ...products.flatMap(one => thingOfProduct(withSeller(one, seller), NO_STALLS) ?? []),
    ...services.flatMap(
      one => thingOfService(withSeller(one, seller), NO_STALLS, isStay(one)) ?? [],
    ),
  ]
  return {
    things: things.sort((a, b) => b.createdAt - a.createdAt),
    query,
    isLoading: query.isLoading || offered.isLoading,
    refetch: () => Promise.all([query.refetch(), offered.refetch()]),
  }
}
