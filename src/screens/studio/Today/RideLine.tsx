import {useLingui} from '@lingui/react/macro'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {useReading} from '@/components/kit/reading'
import {cityOfZone} from '@/lib/bookings/when'
import {soonText} from '@/lib/strings/dates'
import {usePhonesZone} from '@/state/places/phones-zone'
import type {BookedRide} from '@/state/rides/booked'
import {useBookedWay} from '@/state/rides/booked-way'
import {useHasArrived} from '@/state/rides/last-ride'
import {useLiveJob} from '@/state/rides/live-job'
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

/** A ride that is booked for later. */
export function BookedRideLine({ride: {id, at}}: {ride: BookedRide}) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const zone = usePhonesZone(useBookedWay(id)?.pickup, at ? [at] : [])
  const city = zone && cityOfZone(zone)
  return (
    <UnderWay
      testID="todayBookedRide"
      icon={Car}
      line={inLine(t`A ride is booked`, at && soonText(i18n, at), city && t`Local time in ${city}`)}
      hint={t`Opens your ride`}
      onPress={() => openRidePage(null, null, {requestId: id})}
    />
  )
}
