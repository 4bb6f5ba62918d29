import {listResourcesForService, type Resource} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import {getService} from '@/lib/bookings/api/services/services'
import {UNKNOWN_ZONE} from '@/lib/bookings/when'
import {isKnownZone} from '@/locale/date-format'
import {readTimeZone} from '@/platform/time-zone'
import {useResourcesForServiceQuery} from './resources'

/** Whose clocks a time goes by: those of the place. Whoever is called, or sees somebody by video, keeps their own. */
export function placeZoneOf(
  {serviceMode}: Pick<Service, 'serviceMode'>,
  resources: readonly Pick<Resource, 'id' | 'timezone'>[],
  resourceId?: string,
): string {
  const own = readTimeZone()
  if (serviceMode === 'remote' || serviceMode === 'phone') return own
  const {timezone} = resources.find(({id}) => id === resourceId) ?? resources[0] ?? {}
  return timezone && timezone !== UNKNOWN_ZONE && isKnownZone(timezone) ? timezone : own
}

/** The same for what is booked where no page of the service is open. */
export async function askPlaceZone(serviceId?: unknown): Promise<string> {
  if (typeof serviceId !== 'string') return readTimeZone()
  const asked = [getService(serviceId), listResourcesForService(serviceId)] as const
  return Promise.all(asked).then(answers => placeZoneOf(...answers), readTimeZone)
}

/** The zone of a service's place, for pages that show one of its times. */
export function usePlaceZone(service: Pick<Service, 'id' | 'serviceMode'> | undefined): string {
  const {data: resources = []} = useResourcesForServiceQuery(service?.id)
  return service ? placeZoneOf(service, resources) : readTimeZone()
}
