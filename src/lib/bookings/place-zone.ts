import {ifThere} from '@/lib/api/mirvak/missing'
import {codeOfCountry} from '@/lib/currency/countries'
import {getStoreProfile} from '@/lib/shop/api/store'
import type {StoreProfile} from '@/lib/trade/api/types'
import {isKnownZone} from '@/locale/date-format'
import {zoneOfCountry} from '@/locale/zones'
import {readTimeZone} from '@/platform/time-zone'
import {listResourcesForService, type Resource} from './api/resources/resources'
import type {Service} from './api/services/record'
import {getService} from './api/services/services'
import {UNKNOWN_ZONE} from './when'

type Where = Partial<Pick<Service, 'serviceMode'>>
type Resources = readonly Pick<Resource, 'id' | 'timezone'>[]
type Store = Pick<StoreProfile, 'country' | 'sellerCountry'>

/** Whoever is met so keeps their own clocks. */
export const isMetFromAfar = ({serviceMode}: Where) =>
  serviceMode === 'remote' || serviceMode === 'phone'

/** A zone as it was written down, if it tells a place and this phone knows it. */
export function toldZone(timezone?: string | null): string | undefined {
  if (!timezone || timezone === readTimeZone()) return timezone || undefined
  return timezone !== UNKNOWN_ZONE && isKnownZone(timezone) ? timezone : undefined
}

/** The zone of whoever or whatever is booked, where it names one. */
const zoneOfResource = (resources: Resources, resourceId?: string) =>
  toldZone((resources.find(({id}) => id === resourceId) ?? resources[0])?.timezone)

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

/**
 * The same of a whole shop, for its own people. Its country counts once they have said the town: until then it can be no
 * more than the region that a phone is set to.
 */
export const shopZoneOf = (
  resources: Resources,
  store?: (Store & Pick<StoreProfile, 'city'>) | null,
): string | undefined => placeZoneOf({}, resources, store?.city ? store : undefined)

/**
 * The same for what is booked where no page of the service is open; the phone's where nobody knows. It fails where that
 * can't be asked: a booking keeps the clocks that it was made by. Nothing for a service that is gone: its shop's count.
 */
export async function askPlaceZone(serviceId?: unknown): Promise<string | undefined> {
  const own = readTimeZone()
  if (typeof serviceId !== 'string') return own
  const asked = [getService(serviceId), listResourcesForService(serviceId)] as const
  const [service, resources = []] = await Promise.all([ifThere(asked[0]), ifThere(asked[1])])
  if (!service) return
  const zone = placeZoneOf(service, resources)
  return zone ?? placeZoneOf(service, [], await getStoreProfile(service.sellerDid)) ?? own
}
