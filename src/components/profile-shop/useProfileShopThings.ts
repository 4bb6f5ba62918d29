import type {ServiceRecord} from '@/lib/market/records'
import {type MarketThing, type Stalls, thingOfProduct, thingOfService} from '@/lib/market/things'
import {rowsOf} from '@/state/queries/commerce/pages'
import {useSellerProductsQuery} from '@/state/queries/commerce/products'
import {useProfileQuery} from '@/state/queries/profile/query'
import {withSeller} from './with-seller'

/** On a profile everything is offered under the name of the profile. */
const NO_STALLS: Stalls = new Map()
const NO_SERVICES: ServiceRecord[] = []

/** What an account sells and offers, the newest first, with the query of its products. */
export function useProfileShopThings(did: string) {
  const query = useSellerProductsQuery(did, 'active')
  const {data: profile} = useProfileQuery({did})
  const {handle, displayName, avatar} = profile ?? {}
  const seller = {sellerHandle: handle, sellerDisplayName: displayName, sellerAvatar: avatar}
  const products = rowsOf(query.data, page => page.products)
  const things: MarketThing[] = [
    ...products.flatMap(one => thingOfProduct(withSeller(one, seller), NO_STALLS) ?? []),
    ...NO_SERVICES.flatMap(one => thingOfService(withSeller(one, seller), NO_STALLS, false) ?? []),
  ]
  return {things: things.sort((a, b) => b.createdAt - a.createdAt), query}
}
