import type {Service} from '@/lib/bookings/api/services/record'
import {meetingPlace} from '@/lib/bookings/place'
import {shopName} from '@/lib/shop/shop-name'
import type {StoreProfile} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import {useShopsOfQuery} from '@/state/shop/queries/shops/shops'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

interface Offered {
  sellerDid: string
  projectId?: string | null
  sellerDisplayName?: string
}

interface House {
  /** What it is called. */
  name?: string
  /** Its page, with its address, as far as that is the one that is known. */
  shop?: StoreProfile
}

/**
 * The business that a service belongs to. Its seller can have several, and `store` is the first of them:
 * it is named where the service doesn't come.
 */
export function useHouse(
  service: Offered | undefined,
  store: StoreProfile | undefined,
  isServiceOpen = false,
): House {
  const {projectId, sellerDid, sellerDisplayName} = service ?? {}
  const isLost = !service && !isServiceOpen
  const {data} = useShopsOfQuery(isLost ? store?.sellerDid : projectId ? sellerDid : undefined)
  const houses = data ?? []
  if (!service) {
    // Of several houses nobody knows which one it was.
    const isOnly = data !== undefined && houses.length < 2
    return isLost ? {name: givenName(store?.storeName), shop: isOnly ? store : undefined} : {}
  }
  const house = houses.find(({id}) => id === projectId)?.name
  const isFirst = !projectId || (!!house && (houses.length === 1 || house === store?.storeName))
  const called = projectId ? house : store?.storeName
  return {
    name: givenName(called && shopName(called)) || sellerDisplayName,
    shop: isFirst ? store : undefined,
  }
}

/** The same for a page that hasn't read the seller's shop. */
export function useHouseOf(service: Offered | undefined): House {
  const {data: store} = useStoreProfileQuery(service?.sellerDid ?? '')
  return useHouse(service, store)
}

/** Where one goes for it. */
export const useMeetingPlace = (service: Service | undefined) =>
  meetingPlace(service, useHouseOf(service).shop)
