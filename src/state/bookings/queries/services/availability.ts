import {
  queryAvailability,
  queryRangeAvailability,
  queryWeeklyAvailability,
} from '@/lib/bookings/api/availability'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {FREE_TIMES, OPEN_WEEKDAYS, QK} from './keys'

interface Asked {
  serviceId?: string
  resourceId?: string
  /** Without the phone's zone the backend answers for UTC. */
  tz?: string
  enabled?: boolean
}

/** On which weekdays a service is open. It never fails: then all of them are. */
export const useWeeklyAvailabilityQuery = ({
  serviceId = '',
  resourceId,
  tz,
  enabled = true,
}: Asked) =>
  useCommerceQuery(
    [...OPEN_WEEKDAYS, serviceId, resourceId ?? 'all', tz ?? 'local'],
    () => queryWeeklyAvailability({serviceId, resourceId, tz}),
    {staleTime: STALE.MINUTES.FIVE, enabled: enabled && serviceId},
  )

/** The free times of one day. */
export const useAvailabilityQuery = ({
  serviceId = '',
  date = '',
  tz,
  resourceId,
  enabled = true,
}: Asked & {date?: string}) =>
  useCommerceQuery(
    QK.services.availability(serviceId, date, tz, resourceId),
    () => queryAvailability({serviceId, date, tz, resourceId}),
    {staleTime: STALE.SECONDS.THIRTY, enabled: enabled && serviceId !== '' && date},
  )

/** The places that are left on each of several days. */
export const useRangeAvailabilityQuery = ({
  serviceId = '',
  from = '',
  to = '',
  tz,
  resourceId,
  enabled = true,
}: Asked & {from?: string; to?: string}) =>
  useCommerceQuery(
    [...FREE_TIMES, 'range', serviceId, from, to, tz, resourceId ?? 'all'],
    () => queryRangeAvailability({serviceId, from, to, tz, resourceId}),
    {
      staleTime: STALE.SECONDS.THIRTY,
      retry: 1,
      enabled: enabled && serviceId !== '' && from !== '' && to,
    },
  )
