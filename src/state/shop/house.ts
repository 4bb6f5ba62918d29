import {useLingui} from '@lingui/react/macro'
import type {Service} from '@/lib/bookings/api/services/record'
import {meetingPlace} from '@/lib/bookings/place'
import type {KitchenOrder} from '@/lib/food/api/requests'
import type {Way} from '@/lib/places/open-in-maps'
import {shopName} from '@/lib/shop/shop-name'
import {hasStreet, type ShopAddress, wayToShop} from '@/lib/shop/shop-profile/place'
import {isolated} from '@/lib/strings/text'
import type {StoreProfile} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import {useKitchenPlace} from '@/state/food/place'
import {useKitchenQuery} from '@/state/food/queries/kitchens'
import {useShopsOfQuery} from './queries/shops/shops'
import {useStoreProfileQuery} from './queries/store'

/** Something that a business offers, or has sold. */
export interface Offered
  extends KitchenOrder,
    Partial<Pick<Service, 'locationNote' | 'serviceMode'>> {
  projectId?: string | null
  sellerDisplayName?: string
}

interface House {
  /** What it is called. */
  name?: string
  /** Its address, once it is known. It is empty where nobody can tell it. */
  shop?: ShopAddress
}

/**
 * The business that something belongs to. Its seller can have several, and `store` is the first of them:
 * it is named where the service doesn't come.
 */
export function useHouse(
  service: Offered | undefined,
  store: StoreProfile | undefined,
  isServiceOpen = false,
): House {
  const {projectId, sellerDid, sellerDisplayName} = service ?? {}
  const isLost = !service && !isServiceOpen
  const {data, isFetched} = useShopsOfQuery(
    (isLost ? store?.sellerDid : projectId && sellerDid) || undefined,
  )
  const houses = data ?? []
  const unknown = isFetched ? {} : undefined
  if (!service) {
    // Of several houses nobody knows which one it was.
    const isOnly = data !== undefined && houses.length < 2
    return isLost ? {name: givenName(store?.storeName), shop: isOnly ? store : unknown} : {}
  }
  const house = houses.find(({id}) => id === projectId)
  const called = projectId ? house?.name : store?.storeName
  return {
    name: givenName(called && shopName(called)) || sellerDisplayName,
    // The first is `store`. Each other one tells its own address, or that it has none yet: branches can share a name.
    shop: !projectId || (house && house === houses[0]) ? store : (house ?? unknown),
  }
}

/** The same for a page that hasn't read the seller's shop. */
export function useHouseOf(service: Offered | undefined): House {
  const {data: store, isFetched} = useStoreProfileQuery(service?.sellerDid ?? '')
  return useHouse(service, store ?? (isFetched ? {} : undefined))
}

/**
 * Where somebody goes for what a house offers: to its street, else to where it cooks. A meal has no `house`: it is fetched
 * from its kitchen, wherever its owner's shop is. Nothing until that is known, and for what takes place elsewhere.
 */
export function useWay(of: Offered | undefined, house?: House): Way | undefined {
  const {t} = useLingui()
  const {name, shop} = house ?? {}
  const isThere = !!of && !of.locationNote && (of.serviceMode ?? 'in_person') === 'in_person'
  const isKnown = isThere && (!house || !!shop)
  const street = isKnown && shop && hasStreet(shop) ? wayToShop(shop) : ''
  const isAsked = isKnown && !street
  const {data: found, isLoading} = useKitchenQuery(isAsked ? of : undefined)
  // Of several houses, the first one with its name cooks there. Without a project, this is that one.
  const isNamedSo = found?.name === name
  const isOneOf = !!house && !!found && (!isNamedSo || !!of?.projectId)
  const houses = useShopsOfQuery(isOneOf ? of?.sellerDid : undefined)
  const cook = isNamedSo && houses.data?.find(one => shopName(one.name) === name)?.id
  const [only, another] = houses.data ?? []
  // What belonged to one that has closed isn't at the one that is left.
  const isOnly = !!only && !another && (!of?.projectId || only.id === of.projectId)
  const cooksHere = !isOneOf || isOnly || cook === of?.projectId
  const kitchen = cooksHere ? found : undefined
  const cooksAt = useKitchenPlace(kitchen)
  if (street) return {words: street, spot: {label: street}}
  const isOpen = isLoading || (isOneOf && !houses.isFetched)
  if (!isAsked || isOpen || cooksAt === undefined) return undefined
  const {lat, lng} = kitchen?.place ?? {}
  if (cooksAt || (typeof lat === 'number' && typeof lng === 'number')) {
    return {words: cooksAt || t`Its place is on the map`, spot: {label: cooksAt, lat, lng}}
  }
  const town = shop && wayToShop(shop)
  const asks = t`The seller tells you where`
  return {words: town ? `${isolated(town)} · ${asks}` : asks}
}

/** Where a service takes place: where it says itself, else at its house. */
export function useMeetingPlace(service: Service | undefined): string | undefined {
  const way = useWay(service, useHouseOf(service))
  // A point without words is nothing to read.
  return meetingPlace(service) ?? (way?.spot ? way.spot.label || undefined : way?.words)
}
