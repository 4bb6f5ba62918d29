import {useEffect, useEffectEvent, useState} from 'react'
import {getShouldOpenFollowDialog} from '@/state/feeds/follow-greeting'
import {useProgressGuide} from '@/state/feeds/progress-guide'
import {useWaitingChats} from '@/state/home/waiting-chats'
import {useProfileFollowsQuery} from '@/state/people/queries/graph/follows'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useIsInFront} from '@/state/shell/navigation/in-front'

/** The reader sees the feed first. */
const PAUSE_MS = 800
const MANY_FOLLOWS = 10

/**
 * Whether a newcomer has been greeted here: once, while one of the guides is on and they have a name, and
 * not while somebody waits for their answer. It stays true when what they do then ends the guide.
 */
export function useGreeting(): boolean {
  const followGuide = useProgressGuide('follow-10')
  const likeGuide = useProgressGuide('like-10-and-follow-7')
  const guide = (followGuide ?? likeGuide)?.guide
  const isFocused = useIsInFront()
  const {currentAccount} = useSession()
  const did = guide && currentAccount?.did
  const {data: follows} = useProfileFollowsQuery(did, {limit: MANY_FOLLOWS})
  const hasName = !!useProfileQuery({did}).data?.displayName?.trim()
  const isCalled = useWaitingChats().total > 0
  const [isGreeted, setGreeted] = useState(false)

  const greet = useEffectEvent(() => {
    const count = follows?.pages[0]?.follows.length ?? 0
    setGreeted(guide !== 'follow-10' || count < MANY_FOLLOWS)
  })
  useEffect(() => {
    if (!isFocused || !guide || !hasName || isCalled || !getShouldOpenFollowDialog()) return
    const timer = setTimeout(greet, PAUSE_MS)
    return () => clearTimeout(timer)
  }, [isFocused, guide, hasName, isCalled])
  return isGreeted
}
