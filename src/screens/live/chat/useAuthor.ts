import {callOf} from '@/components/live/Speaker'
import {useMaybeProfileShadow} from '@/state/cache/profile-shadow'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'

/**
 * Who wrote a line. People whom one muted or blocked stay unseen, from the first moment on. In an own room those
 * whom one blocked are seen until they are removed (`useShutOut`): everybody else reads them.
 */
export function useAuthor(did: string, isOwnRoom = false) {
  const {data, isPending, failureCount} = useProfileQuery({did, staleTime: STALE.MINUTES.FIVE})
  const profile = useMaybeProfileShadow(data)
  const {muted, blocking, blockedBy} = profile?.viewer ?? {}
  return {
    name: callOf(profile),
    avatar: profile?.avatar,
    isHidden:
      (isPending && !failureCount) ||
      (!(isOwnRoom && blocking) && !!(muted || blocking || blockedBy)),
  }
}
