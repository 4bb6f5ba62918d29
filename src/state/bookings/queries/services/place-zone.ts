import type {Service} from '@/lib/bookings/api/services/record'
import {placeZoneOf} from '@/lib/bookings/place-zone'
import {readTimeZone} from '@/platform/time-zone'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useResourcesForServiceQuery, useResourcesQuery} from './resources'

export interface PlaceZone {
  timeZone: string
  /** Nobody knows the place's clocks: these are the phone's, and whoever reads a time is told so. */
  isPhones: boolean
}

/** By whose clocks the own team works, wherever its owner is; the phone's while nobody is there. */
export function useTeamZone(): string {
  const {data = []} = useResourcesQuery()
  return placeZoneOf({}, data) ?? readTimeZone()
}

type Where = Partial<Pick<Service, 'id' | 'sellerDid' | 'serviceMode'>>

/**
 * The zone of a service's place, for its seller's own pages: that of whoever or whatever is booked, else the phone's. A
 * shop's country can be no more than the region that its phone is set to.
 */
export function useSellerZone(service: Where | undefined, resourceId?: string): string {
  const {data = []} = useResourcesForServiceQuery(service?.id)
  return (service && placeZoneOf(service, data, undefined, resourceId)) ?? readTimeZone()
}

/** The zone of a service's place, for pages that show one of its times to a buyer. */
export function usePlaceZone(service: Where | undefined, resourceId?: string): PlaceZone {
  const resources = useResourcesForServiceQuery(service?.id)
  const store = useStoreProfileQuery(service?.sellerDid ?? '')
  const zone = service && placeZoneOf(service, resources.data ?? [], store.data, resourceId)
  const isAsking = !service || resources.isPending || store.isPending
  return {timeZone: zone ?? readTimeZone(), isPhones: !zone && !isAsking}
}
