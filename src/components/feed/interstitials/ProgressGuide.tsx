import {useIsFocused} from '@react-navigation/native'
import {Suspense, useEffect, useEffectEvent, useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {late} from '@/components/late'
import {useProgressGuide} from '@/state/progress-guide'
import {useProfileFollowsQuery} from '@/state/queries/graph/follows'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useSession} from '@/state/session'
import {getShouldOpenFollowDialog} from './should-open'

const FollowDialog = late(
  () => import('@/components/follow-dialog/FollowDialog'),
  'FollowDialogWithoutGuide',
)

/** The reader sees the feed first. */
const PAUSE_MS = 800
const MANY_FOLLOWS = 10

/** Greets a new account once with people to follow, while one of the guides for newcomers is on. */
export function ProgressGuide() {
  const followGuide = useProgressGuide('follow-10')
  const likeGuide = useProgressGuide('like-10-and-follow-7')
  const guide = (followGuide ?? likeGuide)?.guide
  const isFocused = useIsFocused()
  const {currentAccount} = useSession()
  const did = guide && currentAccount?.did
  const {data: follows} = useProfileFollowsQuery(did, {limit: MANY_FOLLOWS})
  const hasName = !!useProfileQuery({did}).data?.displayName?.trim()
  const control = Dialog.useDialogControl({loadsLater: true})
  // Once it is open it stays, also when a follow in it ends the guide.
  const [hasDialog, setHasDialog] = useState(false)

  const greet = useEffectEvent(() => {
    if (guide === 'follow-10' && (follows?.pages[0]?.follows.length ?? 0) >= MANY_FOLLOWS) return
    setHasDialog(true)
    control.open()
  })
  useEffect(() => {
    if (!isFocused || !guide || !hasName || !getShouldOpenFollowDialog()) return
    const timer = setTimeout(greet, PAUSE_MS)
    return () => clearTimeout(timer)
  }, [isFocused, guide, hasName])

  return (
    hasDialog && (
      <Suspense>
        <FollowDialog control={control} />
      </Suspense>
    )
  )
}
