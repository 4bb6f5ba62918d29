import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {type Clocked, usePhonesZone} from '@/state/places/phones-zone'

interface Props {
  place?: Clocked
  /** The times that are shown. */
  at: readonly string[]
}

/** Says that times are the phone's, to whoever reads or chooses them for a place where clocks show another hour. */
export function PhonesClocks({place, at}: Props) {
  const timeZone = usePhonesZone(place, at)
  return timeZone ? <ZoneNote timeZone={timeZone} at={at} isPhones /> : null
}
