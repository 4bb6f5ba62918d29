import type {StyleProp, TextStyle} from 'react-native'
import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {useCurrentZone} from '@/state/device/current-zone'
import {type Clocked, usePhonesZone} from '@/state/places/phones-zone'

export interface Props {
  place?: Clocked
  /** The times that are shown. */
  at: readonly string[]
  /** For where it stands, if it does. */
  style?: StyleProp<TextStyle>
}

/** Says that times are the phone's, to whoever reads or chooses them for a place where clocks show another hour. */
export const PhonesClocks = (props: Props) => <Clocks key={useCurrentZone()} {...props} />

function Clocks({place, at, style}: Props) {
  const timeZone = usePhonesZone(place, at)
  return timeZone ? <ZoneNote timeZone={timeZone} at={at} isPhones style={style} /> : null
}
