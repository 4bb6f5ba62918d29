import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {hasPhonesHour} from '@/lib/bookings/when'
import type {Point} from '@/lib/places/geocode'
import {readTimeZone} from '@/platform/time-zone'
import {usePickupZone} from '@/state/rides/pickup-zone'

interface Props {
  pickup?: Partial<Point>
  /** The times that are shown. */
  at: readonly string[]
}

/** Says that times are the phone's, to whoever books a ride where clocks show another hour. */
export function PickupClocks({pickup, at}: Props) {
  const zone = usePickupZone(pickup)
  if (!zone || hasPhonesHour(zone, at)) return null
  return <ZoneNote timeZone={readTimeZone()} at={at} isPhones />
}
