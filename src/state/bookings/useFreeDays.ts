import {lastDayAhead} from '@/lib/bookings/limits'
import {readTimeZone} from '@/platform/time-zone'
import {useRangeAvailabilityQuery} from '@/state/bookings/queries/services/availability'
import {useCurrentDay} from '@/state/device/tick'
import {withMore} from '@/state/queries/with-more'

interface Asked {
  serviceId: string
  resourceId?: string
  enabled: boolean
}

/** The days and nights that still have room, from today on. */
export function useFreeDays(asked: Asked) {
  const first = useCurrentDay()
  const last = lastDayAhead(first)
  const query = useRangeAvailabilityQuery({...asked, from: first, to: last, tz: readTimeZone()})
  const {data: ranges} = query
  const isFull = (day: string) =>
    !ranges?.some(({from, to, capacityRemaining}) => from <= day && day <= to && capacityRemaining)
  return withMore(query, {first, last, isFull})
}

export type FreeDays = ReturnType<typeof useFreeDays>
