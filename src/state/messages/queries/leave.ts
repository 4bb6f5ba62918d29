import {useMutation, useQueryClient} from '@tanstack/react-query'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {leaveConversation} from '@/lib/messages/api/conversations'
import {changeOwnConversations, rereadOwnConversations} from '@/state/messages/own/conversations'
import {prefetchKey} from '@/state/messages/own/prefetch'
import {useAgent} from '@/state/session'
import {markLeft, unmarkLeft} from './left'
import {RQKEY_ROOT} from './list'
import {findTwin} from './twin'
import {forgetQueued, forgetWritten} from './written'

interface Options {
  /** The user leaves this one, and the network's with it. Where that is gone already, it counts as left. */
  own?: {id: string}
  /** It has begun: the lists show the conversation no more. */
  onMutate?: () => void
  onSuccess?: () => void
  /** The lists show it again. */
  onError?: (error: unknown) => void
}

/** Leaves a conversation of the network's chat, and its own twin with it. */
export function useLeaveConvo(convoId: string, {own, onMutate, onSuccess, onError}: Options = {}) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const did = agent.did ?? ''
  const reread = () => {
    void queryClient.invalidateQueries({queryKey: [RQKEY_ROOT]})
    void rereadOwnConversations(queryClient, did)
  }
  return useMutation({
    mutationFn: async () => {
      // Looked for first: a conversation that is gone from the lists has no twin any more.
      const twin = own ?? findTwin(queryClient, did, convoId)
      markLeft(convoId)
      changeOwnConversations(queryClient, did, all => all.filter(({id}) => id !== twin?.id))
      onMutate?.()
      const checkAccount = getMirvakApiClient().staysAccount()
      const options = {headers: DM_SERVICE_HEADERS}
      const rev = await agent.call('chat.zudi.convo.leaveConvo', {convoId}, options).then(
        ({data}) => data.rev,
        error => {
          if (!own || kindOf(error) !== 'refused') throw error
        },
      )
      // It may be a chat with the very one who has the phone by now.
      checkAccount()
      void forgetQueued(agent, convoId)
      if (twin) {
        await leaveConversation(twin.id)
        void forgetWritten(did, twin.id)
        queryClient.removeQueries({queryKey: prefetchKey(twin.id)})
      }
      return rev
    },
    onSuccess(rev) {
      if (rev) markLeft(convoId, rev)
      else unmarkLeft(convoId)
      reread()
      onSuccess?.()
    },
    onError(error) {
      unmarkLeft(convoId)
      reread()
      onError?.(error)
    },
  })
}
