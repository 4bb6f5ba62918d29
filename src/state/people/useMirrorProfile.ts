import {mirrorMyProfile} from '@/lib/api/mirvak/users'
import {logger} from '@/logger'
import {useAgent} from '@/state/session'

/** The own backend shows name and picture in its chats: it gets them as they are now. */
export function useMirrorProfile() {
  const agent = useAgent()
  return async (did: string) => {
    try {
      const {data} = await agent.getProfile({actor: did})
      await mirrorMyProfile({displayName: data.displayName ?? '', avatar: data.avatar ?? ''})
    } catch (error) {
      logger.warn('profile: the backend has an older copy', {safeMessage: String(error)})
    }
  }
}
