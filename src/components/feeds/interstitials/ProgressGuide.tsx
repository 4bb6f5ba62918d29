import {Suspense, useEffect} from 'react'
import * as Dialog from '@/components/Dialog'
import {late} from '@/components/late'
import {useGreeting} from './useGreeting'

const FollowDialog = late(
  () => import('@/components/people/follow-dialog/FollowDialog'),
  'FollowDialogWithoutGuide',
)

/** Offers people to follow to a new account, in its first feed. */
export function ProgressGuide() {
  const isGreeted = useGreeting()
  const control = Dialog.useDialogControl({loadsLater: true})
  useEffect(() => {
    if (isGreeted) control.open()
  }, [isGreeted, control])
  return (
    isGreeted && (
      <Suspense>
        <FollowDialog control={control} />
      </Suspense>
    )
  )
}
