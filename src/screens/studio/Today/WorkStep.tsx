import {useLingui} from '@lingui/react/macro'
import {isolated} from '@/lib/strings/text'
import {openBusinessFromPill, useBusinessPill} from '@/state/business/pill/pill'
import {NextStep} from './parts'

/** Somebody else's shop waits for the user. */
export function useWaitingWork() {
  const pill = useBusinessPill()
  return pill?.kind === 'work' && pill.count > 0 ? pill : undefined
}

interface Props {
  work: NonNullable<ReturnType<typeof useWaitingWork>>
  isRTL: boolean
}

export function WorkStep({work, isRTL}: Props) {
  const {t} = useLingui()
  const name = isolated(work.label)
  return (
    <NextStep
      testID="todayWork"
      title={t`${name} is waiting for you`}
      body={
        work.place.pending
          ? t`You are invited to help out there.`
          : t`There is something for you to do.`
      }
      action={t`Open it`}
      onPress={() => openBusinessFromPill(work)}
      isRTL={isRTL}
    />
  )
}
