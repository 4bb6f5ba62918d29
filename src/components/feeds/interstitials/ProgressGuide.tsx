import {Suspense, useEffect, useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {late} from '@/components/late'
import {useIsGuided} from '@/state/feeds/progress-guide'
import {useGreeting} from './useGreeting'

const FollowDialog = late(
  () => import('@/components/people/follow-dialog/FollowDialog'),
  'FollowDialogWithoutGuide',
)

/** Offers people to follow to a new account, in its first feed. */
export function ProgressGuide() {
  const isGuided = useIsGuided()
  // The greeting stays when what they do then ends the guide.
  const [isNew, setNew] = useState(isGuided)
  if (isGuided && !isNew) setNew(true)
  return isNew && <Greeting />
}

const Greeting = () => useGreeting() && <ProgressGuideList />

/** The dialog alone offers them: nothing stands among the posts. */
const SuggestedFollowsHome = () => null

/** Opens by itself. */
function ProgressGuideList() {
  const control = Dialog.useDialogControl({loadsLater: true})
  useEffect(() => control.open(), [control])
  return (
    <>
      <SuggestedFollowsHome />
      <Suspense>
        <FollowDialog control={control} />
      </Suspense>
    </>
  )
}
