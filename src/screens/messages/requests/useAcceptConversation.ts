import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {attempt} from '@/base/attempt'
import {useEmailDialogControl} from '@/components/Dialog/global'
import * as Toast from '@/components/Toast'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {acceptConversation} from '@/lib/messages/api/conversations'
import {EmailDialogScreenID} from '@/state/account/email/dialog'
import {useEmail} from '@/state/account/email/gate'
import {noteAccepted} from '@/state/messages/own/agent'
import {changeOwnConversations} from '@/state/messages/own/conversations'
import {prefetchKey} from '@/state/messages/own/prefetch'
import {changeInLists} from '@/state/messages/queries/list'
import {findNetworkConvo, precacheConvoQuery} from '@/state/messages/queries/network-convo'
import {type ChatSides, findTwin, networkIdOf} from '@/state/messages/queries/twin'
import {useAgent} from '@/state/session'

interface Request extends ChatSides {
  convo?: ConvoView
  /** At the press; `onError` takes back what it did. */
  onAcceptConvo?: () => void
  onError?: () => void
}

/** Takes up a request on every service that has it. */
export function useAcceptConversation({convo, own, onAcceptConvo, onError}: Request): {
  accept: () => Promise<void>
  isPending: boolean
} {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {needsEmailVerification} = useEmail()
  const emailDialog = useEmailDialogControl()
  const busy = useRef(false)
  const [isPending, setPending] = useState(false)

  const send = async () => {
    const did = agent.did ?? ''
    const ownId = own?.id ?? (convo && findTwin(queryClient, did, convo.id)?.id)
    const convoId = networkIdOf({convo, own})
    if (convoId) {
      const options = {headers: DM_SERVICE_HEADERS}
      const checkAccount = getMirvakApiClient().staysAccount()
      const isTaken = await agent.call('chat.zudi.convo.acceptConvo', {convoId}, options).then(
        () => true,
        error => {
          // Where that service is down, the own one takes it up alone.
          if (convo) throw error
          // It may be gone there by now.
          return kindOf(error) === 'refused'
        },
      )
      checkAccount()
      if (isTaken) {
        const known = convo ?? findNetworkConvo(queryClient, convoId)
        if (known) precacheConvoQuery(queryClient, {...known, status: 'accepted'})
        changeInLists(queryClient, convoId, {status: 'accepted'})
      }
    }
    if (!ownId) return
    await acceptConversation(ownId)
    noteAccepted(ownId)
    // What was read for the page's opening still tells of a request.
    queryClient.removeQueries({queryKey: prefetchKey(ownId)})
    changeOwnConversations(queryClient, did, all =>
      all.map(one => (one.id === ownId ? {...one, status: 'accepted'} : one)),
    )
  }
  const accept = async () => {
    if (needsEmailVerification) return emailDialog.open({id: EmailDialogScreenID.Verify})
    if (busy.current) return
    busy.current = true
    setPending(true)
    onAcceptConvo?.()
    await attempt(send, error => {
      onError?.()
      Toast.showError(error, t`The request could not be accepted. Please try again.`)
    })
    busy.current = false
    setPending(false)
  }
  return {accept, isPending}
}
