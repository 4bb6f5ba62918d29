import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cityOfZone} from '@/lib/bookings/when'
import {readTimeZone} from '@/platform/time-zone'

interface Props {
  timeZone: string
  /** Nobody knows the place's clocks, and the phone's stand for them. */
  isPhones?: boolean
}

/** Says by whose clocks times are shown, where those are not surely the place's and the phone's. */
export function ZoneNote({timeZone, isPhones}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  if (timeZone === readTimeZone() && !isPhones) return null
  const city = cityOfZone(timeZone)
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`Local time in ${city}`}
    </Text>
  )
}
