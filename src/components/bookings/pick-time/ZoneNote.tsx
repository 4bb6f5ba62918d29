import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {StyleProp, TextStyle} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cityOfZone, hasPhonesHour} from '@/lib/bookings/when'
import {useCurrentZone} from '@/state/device/current-zone'

interface Props {
  timeZone: string
  /** The times that are shown. */
  at: readonly string[]
  /** Nobody knows the place's clocks, and the phone's stand for them. */
  isPhones?: boolean
  style?: StyleProp<TextStyle>
}

/** Says by whose clocks times are shown, where those are not surely the place's and the phone's. */
export const ZoneNote = (props: Props) => <Note key={useCurrentZone()} {...props} />

function Note({timeZone, at, isPhones, style}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [now] = useState(() => new Date().toISOString())
  // Two names can stand for the same hour: then there is nothing to tell.
  if (!isPhones && hasPhonesHour(timeZone, [now, ...at])) return null
  const city = cityOfZone(timeZone)
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium, style]}>
      {t`Local time in ${city}`}
    </Text>
  )
}
