import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import type {Point} from '@/lib/places/geocode'
import {usePhonesZone} from '@/state/rides/pickup-zone'

interface Props {
  pickup?: Partial<Point>
  /** The times that are shown. */
  at: readonly string[]
}

/** Says that times are the phone's, to whoever books a ride where clocks show another hour. */
export function PickupClocks({pickup, at}: Props) {
  const timeZone = usePhonesZone(pickup, at)
  return timeZone ? <ZoneNote timeZone={timeZone} at={at} isPhones /> : null
}
