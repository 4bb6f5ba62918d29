import {useMaybeProfileShadow} from '@/state/cache/profile-shadow'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'

/** The signed-in account's own profile; nothing until it has loaded. */
export function useCurrentAccountProfile() {
  const {data} = useProfileQuery({did: useSession().currentAccount?.did})
  return useMaybeProfileShadow(data)
}
