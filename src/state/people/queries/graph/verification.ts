import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {IS_GAMES_APP} from '@/env'
import {logger} from '@/logger'
import {updateProfileShadow} from '@/state/cache/profile-shadow'
import {useAgent} from '@/state/session'

/** Shows an account's verification as it is now, wherever the account is shown. */
export function useUpdateProfileVerificationCache() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async ({profile}: {profile: Pick<AnyProfileView, 'did'>}) => {
    if (IS_GAMES_APP) return
    const {did = ''} = profile
    try {
      const {data} = await agent.getProfile({actor: did})
      updateProfileShadow(queryClient, did, {verification: data.verification})
    } catch (error) {
      logger.error('useUpdateProfileVerificationCache failed', {safeMessage: String(error)})
    }
  }
}
