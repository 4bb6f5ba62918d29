import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {rideAbout} from '@/lib/rides/later'
import {soonText} from '@/lib/strings/dates'
import {useTickEveryMinute} from '@/state/device/tick'
import {useBookedRides} from '@/state/rides/booked'

/** Says that a ride is booked for about the time of the next one, or for now: nobody has two at once. */
export function BookedThen({at}: {at?: string}) {
  const {t, i18n} = useLingui()
  const now = useTickEveryMinute()
  const ride = rideAbout(at ? Date.parse(at) : now, useBookedRides())
  if (!ride) return null
  const time = soonText(i18n, ride.at)
  return (
    <Text
      testID="rideBookedThen"
      accessibilityLiveRegion="polite"
      style={[a.text_md, a.font_semi_bold, a.leading_snug]}
    >
      {t`A ride is booked for ${time}. Only one can run at a time.`}
    </Text>
  )
}
