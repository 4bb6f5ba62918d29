import {callOf} from '@/components/live/Speaker'
import {useMaybeProfileShadow} from '@/state/cache/profile-shadow'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'

/**
 * Who wrote a line. People whom one muted or blocked, or who blocked one, stay unseen, from the first moment on.
 * In an own room they are seen: everybody else reads them, and only a line that is there can be pressed.
 */
export function useAuthor(did: string, isOwnRoom = false) {
  const {data, isPending, failureCount} = useProfileQuery({did, staleTime: STALE.MINUTES.FIVE})
  const profile = useMaybeProfileShadow(data)
  const {muted, blocking, blockedBy} = profile?.viewer ?? {}
  const isAvoided = !isOwnRoom && !!(muted || blocking || blockedBy)
  return {
    name: callOf(profile),
    avatar: profile?.avatar,
    isHidden: (isPending && !failureCount) || isAvoided,
  }
}
