import {listResourcesForService, type Resource} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import {getService} from '@/lib/bookings/api/services/services'
import {UNKNOWN_ZONE} from '@/lib/bookings/when'
import {codeOfCountry} from '@/lib/currency/countries'
import {getStoreProfile} from '@/lib/shop/api/store'
import type {StoreProfile} from '@/lib/trade/api/types'
import {isKnownZone} from '@/locale/date-format'
import {zoneOfCountry} from '@/locale/zones'
import {readTimeZone} from '@/platform/time-zone'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useResourcesForServiceQuery} from './resources'

type Where = Pick<Service, 'serviceMode'>
type Resources = readonly Pick<Resource, 'id' | 'timezone'>[]
type Store = Pick<StoreProfile, 'country' | 'sellerCountry'>

const isMetFromAfar = ({serviceMode}: Where) => serviceMode === 'remote' || serviceMode === 'phone'

/** The zone of whoever or whatever is booked, where it names one. */
function zoneOfResource(resources: Resources, resourceId?: string): string | undefined {
  const {timezone} = resources.find(({id}) => id === resourceId) ?? resources[0] ?? {}
  if (!timezone || timezone === readTimeZone()) return timezone
  return timezone !== UNKNOWN_ZONE && isKnownZone(timezone) ? timezone : undefined
}

/**
 * Whose clocks a time goes by: those of the place, which its resource tells, else the seller's country. Whoever is called,
 * or sees somebody by video, keeps their own. Nothing where nobody knows.
 */
export function placeZoneOf(
  service: Where,
  resources: Resources,
  store?: Store | null,
  resourceId?: string,
): string | undefined {
  if (isMetFromAfar(service)) return readTimeZone()
  const country = codeOfCountry(store?.country || store?.sellerCountry)
  return zoneOfResource(resources, resourceId) ?? (country && zoneOfCountry(country))
}

/** The same for what is booked where no page of the service is open; the phone's where nobody knows. */
export async function askPlaceZone(serviceId?: unknown): Promise<string> {
  const own = readTimeZone()
  if (typeof serviceId !== 'string') return own
  try {
    const asked = [getService(serviceId), listResourcesForService(serviceId)] as const
    const [service, resources] = await Promise.all(asked)
    const zone = placeZoneOf(service, resources)
    return zone ?? placeZoneOf(service, [], await getStoreProfile(service.sellerDid)) ?? own
  } catch {
    return own
  }
}

export interface PlaceZone {
  timeZone: string
  /** Nobody knows the place's clocks: these are the phone's, and whoever reads a time is told so. */
  isPhones: boolean
}

/** The zone of a service's place, for pages that show one of its times. */
export function usePlaceZone(
  service: Pick<Service, 'id' | 'sellerDid' | 'serviceMode'> | undefined,
  resourceId?: string,
): PlaceZone {
  const resources = useResourcesForServiceQuery(service?.id)
  const store = useStoreProfileQuery(service?.sellerDid ?? '')
  const zone = service && placeZoneOf(service, resources.data ?? [], store.data, resourceId)
  const isAsking = !service || resources.isPending || store.isPending
  return {timeZone: zone ?? readTimeZone(), isPhones: !zone && !isAsking}
}
