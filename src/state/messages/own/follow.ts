import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {readWire} from '@/lib/api/mirvak/wire'
import {onChat} from '@/lib/messages/api/events'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {readUnsent} from '../unsent'
import {
  changeOwnConversations,
  getOwnConversations,
  isUnread,
  rereadOwnConversations,
  withChangedMessage,
  withMessage,
  withRead,
} from './conversations'
import {addToPrefetched, forgetPrefetched} from './prefetch'

/**
 * Goes on for as long as the app runs: the list of own conversations follows the socket, and what was
 * written and never arrived is sent, whichever page is open.
 */
export function useOwnChat() {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  useEffect(() => {
    if (!did) return
    void sendWhatWaits(did)
    return followOwnConversations(queryClient, did)
  }, [queryClient, did])
}

/** The outbox looks after itself from then on. Most people have none at the start. */
async function sendWhatWaits(did: string) {
  if (!readUnsent(did, 'own', readWire).length) return
  const {outboxOf} = await import('./outbox')
  if (currentAccount.get()?.did === did) await outboxOf(did).sendWaiting()
}

function followOwnConversations(queryClient: QueryClient, did: string): () => void {
  const socket = getMirvakWebSocketClient()
  /** What changes while the phone is in a pocket is read when somebody looks. */
  let isBehind = false
  const reread = () => {
    if (getCurrentState() === 'background') isBehind = true
    else void rereadOwnConversations(queryClient, did)
  }
  const appState = onAppStateChange(state => {
    if (state !== 'active' || !isBehind) return
    isBehind = false
    reread()
  })
  const stops = [
    onChat('chat:message', ({message}) => {
      changeOwnConversations(queryClient, did, withMessage(message, did))
      addToPrefetched(queryClient, message, isUnread(message, did))
      const known = getOwnConversations(queryClient, did)
      const isNew = known && !known.some(({id}) => id === message.conversationId)
      // What a group calls itself, and who is in it, stands in its record.
      if (isNew || message.embed?.type === 'system') reread()
    }),
    onChat('chat:changed', ({message}) => {
      changeOwnConversations(queryClient, did, withChangedMessage(message))
      addToPrefetched(queryClient, message, false)
    }),
    onChat('chat:read', ({conversationId, did: reader, readAt}) => {
      if (reader !== did) return
      changeOwnConversations(queryClient, did, withRead(conversationId, readAt))
    }),
    socket.onStateChange(state => {
      if (state !== 'connected') return
      forgetPrefetched(queryClient)
      reread()
    }),
    () => appState.remove(),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
