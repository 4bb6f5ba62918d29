import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {changeConversation} from '@/lib/messages/api/conversations'
import {changeOwnConversations} from '@/state/messages/own/conversations'
import {useAgent} from '@/state/session'
import {changeInLists} from './list'
import {RQKEY} from './network-convo'
import {findTwin} from './twin'

interface Options {
  /** The one that is meant, and the network's with it. Where that is gone already, this one alone is changed. */
  own?: {id: string}
  onSuccess?: (data: {convo: ConvoView}) => void
  onError?: (error: Error) => void
}

/** Makes a conversation of the network's chat silent, or lets it ring again, and its own twin with it. */
export function useMuteConvo(convoId: string | undefined, {own, onSuccess, onError}: Options = {}) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async ({mute}: {mute: boolean}) => {
      if (!convoId) throw new Error('No convoId provided')
      const did = agent.did ?? ''
      const twin = own ?? findTwin(queryClient, did, convoId)
      const options = {headers: DM_SERVICE_HEADERS, encoding: 'application/json'}
      const method = mute ? 'chat.zudi.convo.muteConvo' : 'chat.zudi.convo.unmuteConvo'
      const checkAccount = getMirvakApiClient().staysAccount()
      const data = await agent.call(method, {convoId}, options).then(
        reply => reply.data,
        error => {
          if (!own || kindOf(error) !== 'refused') throw error
        },
      )
      // It may be a chat with the very one who has the phone by now.
      checkAccount()
      if (twin) {
        await changeConversation(twin.id, {isMuted: mute})
        changeOwnConversations(queryClient, did, all =>
          all.map(one => (one.id === twin.id ? {...one, isMuted: mute} : one)),
        )
      }
      return data
    },
    onSuccess(data, {mute}) {
      if (!data) return
      const {id} = data.convo
      queryClient.setQueryData<ConvoView>(RQKEY(id), convo => convo && {...convo, muted: mute})
      changeInLists(queryClient, id, {muted: mute})
      onSuccess?.(data)
    },
    onError,
  })
}
