import type {Service} from '@/lib/bookings/api/services/record'
import {isMetFromAfar, placeZoneOf, shopZoneOf, toldZone} from '@/lib/bookings/place-zone'
import {useCurrentZone} from '@/state/device/current-zone'
import {useKitchenZone} from '@/state/food/useKitchenZone'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useResourcesForServiceQuery, useResourcesQuery} from './resources'

export interface PlaceZone {
  timeZone: string
  /** Nobody knows the place's clocks: these are the phone's, now or when it was booked. Whoever reads a time is told so. */
  isPhones: boolean
}

interface Team {
  /** Whose shop it is. Without it, one's own. */
  sellerDid?: string
  isAsked?: boolean
}

/**
 * By whose clocks a team works, wherever its owner is: the own one, or that of a shop where the reader helps out. The
 * phone's while nobody knows.
 */
export function useTeamZone({sellerDid, isAsked = true}: Team = {}): string {
  const did = useSession().currentAccount?.did ?? ''
  const other = sellerDid === did ? undefined : sellerDid
  const {data = []} = useResourcesQuery({sellerDid: other, enabled: isAsked})
  const {data: store} = useStoreProfileQuery(other ?? did, isAsked)
  const ownKitchens = useKitchenZone(isAsked && !other)
  const phones = useCurrentZone()
  return shopZoneOf(data, store) ?? (other ? undefined : ownKitchens) ?? phones
}

type Where = Partial<Pick<Service, 'id' | 'sellerDid' | 'serviceMode'>>

/** The zone of a service's place, for its seller's own pages: that of whoever or whatever is booked, else of the team. */
export function useSellerZone(service: Where | undefined, resourceId?: string): string {
  const {data} = useResourcesForServiceQuery(service?.id)
  const own = service && placeZoneOf(service, data ?? [], undefined, resourceId)
  const teams = useTeamZone({sellerDid: service?.sellerDid, isAsked: !!data && !own})
  return own ?? teams
}

interface Known {
  /** Whoever or whatever is booked. */
  resourceId?: string
  /** By which it was booked, as lists tell it: it stands in wherever the place's isn't known. */
  timezone?: string | null
  /** The service may still come. */
  isServiceOpen?: boolean
}

/** The zone of a service's place, for pages that show one of its times to a buyer. */
export function usePlaceZone(
  service: Where | undefined,
  {resourceId, timezone, isServiceOpen = true}: Known = {},
): PlaceZone {
  const resources = useResourcesForServiceQuery(service?.id)
  const store = useStoreProfileQuery(service?.sellerDid ?? '')
  const phones = useCurrentZone()
  const isAsking = service ? resources.isPending || store.isPending : isServiceOpen
  const places =
    service &&
    (isMetFromAfar(service)
      ? phones
      : placeZoneOf(service, resources.data ?? [], store.data, resourceId))
  const booked = toldZone(timezone)
  // Of a service that is gone nobody else knows more.
  const isKnown = !!(places ?? (!service && booked))
  return {timeZone: places ?? booked ?? phones, isPhones: !isKnown && !isAsking}
}
