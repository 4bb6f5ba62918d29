import {mirrorMyProfile} from '@/lib/api/mirvak/users'
import {logger} from '@/logger'
import {useAgent} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'

/** The own backend shows name and picture in its chats: it gets them as they are now. */
export function useMirrorProfile() {
  const agent = useAgent()
  return async (did: string) => {
    try {
      const {data} = await agent.getProfile({actor: did})
      // Somebody else may have come to the phone since, and would bear this name.
      if (currentAccount.get()?.did !== did) return
      await mirrorMyProfile({displayName: data.displayName ?? '', avatar: data.avatar ?? ''})
    } catch (error) {
      logger.warn('profile: the backend has an older copy', {safeMessage: String(error)})
    }
  }
}
