import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {logger} from '@/logger'
import {RQKEY as profileKey} from '@/state/people/queries/profile/query'
import {useAgent} from '@/state/session'

const COLLECTION = 'chat.zudi.actor.declaration'

export type AllowIncoming = 'all' | 'following' | 'none'

interface Options {
  onSuccess?: () => void
  onError?: (error: Error) => void
}

/** Says who may begin a conversation with the user. */
export function useUpdateActorDeclaration({onSuccess, onError}: Options = {}) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const shown = () =>
    queryClient.getQueryData<ProfileViewDetailed>(profileKey(agent.did ?? ''))?.associated?.chat
  const show = (chat: ReturnType<typeof shown>) =>
    queryClient.setQueryData<ProfileViewDetailed>(
      profileKey(agent.did ?? ''),
      profile => profile && {...profile, associated: {...profile.associated, chat}},
    )
  return useMutation({
    // The repository keeps what came last.
    scope: {id: COLLECTION},
    mutationFn: async (allowIncoming: AllowIncoming) => {
      if (!agent.did) throw new Error('Not signed in')
      await agent.call('com.atproto.repo.putRecord', {
        repo: agent.did,
        collection: COLLECTION,
        rkey: 'self',
        record: {$type: COLLECTION, allowIncoming},
      })
    },
    onMutate(allowIncoming) {
      const before = shown()
      show({allowIncoming})
      return {before}
    },
    onSuccess,
    onError(error, allowIncoming, context) {
      logger.error('failed to change who may write', {safeMessage: String(error)})
      // A later choice stays as it is.
      if (context && shown()?.allowIncoming === allowIncoming) show(context.before)
      if (agent.did) void queryClient.invalidateQueries({queryKey: profileKey(agent.did)})
      onError?.(error)
    },
  })
}

/** For a rule that can be taken back; the app's own road is `useUpdateActorDeclaration`. */
export function useDeleteActorDeclaration() {
  const agent = useAgent()
  return useMutation({
    mutationFn: async () => {
      if (!agent.did) throw new Error('Not signed in')
      const place = {repo: agent.did, collection: COLLECTION, rkey: 'self'}
      await agent.call('com.atproto.repo.deleteRecord', place)
    },
  })
}
