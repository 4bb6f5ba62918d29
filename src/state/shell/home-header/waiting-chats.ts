import {useQuery} from '@tanstack/react-query'
import {makeMutable} from 'react-native-reanimated'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {isType} from '@/atproto/lexicon/types'
import {registerAccountReset} from '@/base/account-scope'
import {DM_SERVICE_HEADERS} from '@/lib/constants'
import {overlayOwnProfileViewer} from '@/state/cache/own-engagement'
import {CONVO_LIST_ROOT, STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'

/** What the chat bubble shows of a conversation when it opens for a moment. */
export interface ChatPeek {
  convoId: string
  who: string
  /** The last words said; may be empty. */
  words: string
  avatar?: string
}

export interface WaitingChats {
  total: number
  newest: ChatPeek | null
}

const NONE: WaitingChats = {total: 0, newest: null}

const sentAt = ({lastMessage}: ConvoView) => lastMessage?.sentAt ?? ''

/** Accepted conversations with something unread. Muted ones, and those with somebody blocked, keep quiet. */
export function waitingOf(convos: readonly ConvoView[], own: string): WaitingChats {
  const isBlocked = ({members}: ConvoView) => {
    const other = members.find(({did}) => did !== own)
    const {blocking, blockingByList, blockedBy} =
      (other && overlayOwnProfileViewer(other).viewer) ?? {}
    return Boolean(blocking || blockingByList || blockedBy)
  }
  const waiting = convos.filter(convo => convo.unreadCount > 0 && !convo.muted && !isBlocked(convo))
  if (!waiting.length) return NONE
  const newest = waiting.reduce((last, convo) => (sentAt(convo) > sentAt(last) ? convo : last))
  const other = newest.members.find(({did}) => did !== own)
  const {lastMessage} = newest
  return {
    total: waiting.length,
    newest: {
      convoId: newest.id,
      who: other?.displayName?.trim() || other?.handle || '',
      words: isType(lastMessage, 'chat.zudi.convo.defs#messageView') ? lastMessage.text : '',
      avatar: other?.avatar,
    },
  }
}

/** The conversations that wait for the user. */
export function useWaitingChats(): WaitingChats {
  const agent = useAgent()
  const {currentAccount} = useSession()
  const did = currentAccount?.did ?? ''
  const {data = NONE} = useQuery({
    queryKey: [CONVO_LIST_ROOT, 'waiting'],
    queryFn: async () => {
      const input = {readState: 'unread', status: 'accepted', limit: 100} as const
      const options = {headers: DM_SERVICE_HEADERS}
      const {data} = await agent.call('chat.zudi.convo.listConvos', input, options)
      return waitingOf(data.convos, did)
    },
    enabled: !!did,
    staleTime: STALE.MINUTES.ONE,
    refetchOnWindowFocus: true,
  })
  return data
}

let peeked = false

/** The bubble opens by itself once a run. */
export const hasPeeked = () => peeked
export function markPeeked() {
  peeked = true
}

/** How far the bubble is open, and how wide it gets. */
export const peekOpen = makeMutable(0)
export const peekWide = makeMutable(0)

registerAccountReset('chat peek', () => {
  peeked = false
  peekOpen.set(0)
})
