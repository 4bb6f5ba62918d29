import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cityOfZone} from '@/lib/bookings/when'
import {readTimeZone} from '@/platform/time-zone'

/** Says by whose clocks times are shown, where those are not the phone's. */
export function ZoneNote({timeZone}: {timeZone: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  if (timeZone === readTimeZone()) return null
  const city = cityOfZone(timeZone)
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`Local time in ${city}`}
    </Text>
  )
}
