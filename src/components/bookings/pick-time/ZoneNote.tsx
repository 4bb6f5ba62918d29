import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cityOfZone, hasPhonesHour} from '@/lib/bookings/when'

interface Props {
  timeZone: string
  /** The times that are shown. */
  at: readonly string[]
  /** Nobody knows the place's clocks, and the phone's stand for them. */
  isPhones?: boolean
}

/** Says by whose clocks times are shown, where those are not surely the place's and the phone's. */
export function ZoneNote({timeZone, at, isPhones}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [now] = useState(() => new Date().toISOString())
  // Two names can stand for the same hour: then there is nothing to tell.
  if (!isPhones && hasPhonesHour(timeZone, [now, ...at])) return null
  const city = cityOfZone(timeZone)
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`Local time in ${city}`}
    </Text>
  )
}
