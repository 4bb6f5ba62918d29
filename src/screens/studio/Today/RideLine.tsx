import {useLingui} from '@lingui/react/macro'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {useReading} from '@/components/kit/reading'
import {soonText} from '@/lib/strings/dates'
import {useHasArrived} from '@/state/rides/last-ride'
import {useBookedRide, useLiveJob} from '@/state/rides/live-job'
import {openRidePage} from '@/state/rides/open'
import {UnderWay} from './UnderWay'

/** The ride that is under way, and its end until it has been seen. */
export function RideLine() {
  const {t} = useLingui()
  const job = useLiveJob()
  const hasArrived = useHasArrived()
  if (!job && !hasArrived) return null
  return (
    <UnderWay
      testID="todayRideLine"
      icon={Car}
      line={job?.line ?? t`You have arrived`}
      hint={t`Opens your ride`}
      onPress={() => openRidePage()}
    />
  )
}

/** The ride that is booked for later. */
export function BookedRideLine() {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const ride = useBookedRide()
  if (!ride) return null
  return (
    <UnderWay
      testID="todayBookedRide"
      icon={Car}
      line={inLine(t`A ride is booked`, ride.at && soonText(i18n, ride.at))}
      hint={t`Opens your ride`}
      onPress={() => openRidePage(null, null, {requestId: ride.id})}
    />
  )
}
