import {useLingui} from '@lingui/react/macro'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {useLiveJob} from '@/state/rides/live-job'
import {openRidePage} from '@/state/rides/open'
import {UnderWay} from './UnderWay'

/** The ride that is under way, for as long as there is one. */
export function RideLine() {
  const {t} = useLingui()
  const job = useLiveJob()
  if (!job) return null
  return (
    <UnderWay
      testID="todayRideLine"
      icon={Car}
      line={job.line}
      hint={t`Opens your ride`}
      onPress={() => openRidePage()}
    />
  )
}
