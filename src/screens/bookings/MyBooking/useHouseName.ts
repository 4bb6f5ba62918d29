import type {Service} from '@/lib/bookings/api/services/record'
import {shopName} from '@/lib/shop/shop-name'
import type {StoreProfile} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import {useShopsOfQuery} from '@/state/shop/queries/shops/shops'

/**
 * What the place is called that was booked. Its seller can have several, and `store` is the first of them:
 * it is named where the service doesn't come.
 */
export function useHouseName(
  service: Service | undefined,
  store: StoreProfile | undefined,
  isServiceOpen: boolean,
) {
  const {projectId, sellerDid, sellerDisplayName} = service ?? {}
  const {data: houses = []} = useShopsOfQuery(projectId ? sellerDid : undefined)
  if (!service) return isServiceOpen ? undefined : givenName(store?.storeName)
  const house = projectId ? houses.find(({id}) => id === projectId)?.name : store?.storeName
  return givenName(house && shopName(house)) || sellerDisplayName
}
