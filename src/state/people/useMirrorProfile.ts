import {useQueryClient} from '@tanstack/react-query'
import {mirrorMyProfile} from '@/lib/api/mirvak/users'
import {logger} from '@/logger'
import {useAgent} from '@/state/session'
import {RQKEY as OWN_USER_RQKEY} from '@/state/session/backend/own-user'
import {currentAccount} from '@/state/session/current-account'

/** The own backend shows name and picture in its chats and games: it gets them as they are now. */
export function useMirrorProfile() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async (did: string) => {
    try {
      const {data} = await agent.getProfile({actor: did})
      // Somebody else may have come to the phone since, and would bear this name.
      if (currentAccount.get()?.did !== did) return
      await mirrorMyProfile({displayName: data.displayName ?? '', avatar: data.avatar ?? ''})
      await queryClient.invalidateQueries({queryKey: OWN_USER_RQKEY(did)})
    } catch (error) {
      logger.warn('profile: the backend has an older copy', {safeMessage: String(error)})
    }
  }
}
