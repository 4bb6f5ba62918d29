import {callOf} from '@/components/live/Speaker'
import {useMaybeProfileShadow} from '@/state/cache/profile-shadow'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'

/** Who wrote a line. People whom one muted or blocked stay unseen, from the first moment on. */
export function useAuthor(did: string) {
  const {data, isPending, failureCount} = useProfileQuery({did, staleTime: STALE.MINUTES.FIVE})
  const profile = useMaybeProfileShadow(data)
  const {muted, blocking, blockedBy} = profile?.viewer ?? {}
  return {
    name: callOf(profile),
    avatar: profile?.avatar,
    isHidden: (isPending && !failureCount) || !!(muted || blocking || blockedBy),
  }
}
