import {i18n} from '@lingui/core'
import {makeMutable} from 'react-native-reanimated'
import type {ActorViewerState} from '@/atproto/lexicon/actor'
import {registerAccountReset} from '@/base/account-scope'
import {wordsBeside} from '@/lib/messages/invites'
import {type Chat, isUnder, mergeConversations} from '@/lib/messages/merge'
import {isDeletedAccount} from '@/lib/strings/handles'
import {listComma} from '@/lib/strings/text'
import {overlayOwnProfileViewer} from '@/state/cache/own-engagement'
import {useMirvakConvoMapping} from '@/state/messages/mirvak-chat/conversations'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useIsSeller} from '@/state/money/queries/seller'
import {together} from '@/state/queries/together'
import {useSession} from '@/state/session'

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
  /** The network's chat has more of them than were read. */
  isMore?: boolean
  newest: ChatPeek | null
}

const NONE: WaitingChats = {total: 0, newest: null}
const COUNTED_EVERY = together(1)

/** Somebody on either side has blocked the other. */
export function isWithBlocked({convo, own, isGroup}: Chat, userDid: string) {
  const other = (convo ?? own)?.members.find(({did}) => did !== userDid)
  if (isGroup || !other) return false
  const {blocking, blockingByList, blockedBy} =
    overlayOwnProfileViewer<{
      did: string
      viewer?: ActorViewerState
    }>(other).viewer ?? {}
  return Boolean(blocking || blockingByList || blockedBy)
}

const isWithGone = ({convo, own, isGroup}: Chat) =>
  !isGroup && !!(convo ?? own)?.members.some(isDeletedAccount)

function peekAt({convo, own, isGroup, isOwnNewer}: Chat, userDid: string): ChatPeek {
  const others = ((convo ?? own)?.members ?? []).filter(({did}) => did !== userDid)
  const names = others.map(({displayName, handle}) => displayName?.trim() || handle)
  const last = isOwnNewer ? own?.lastMessage : convo?.lastMessage
  return {
    convoId: convo?.id ?? own?.id ?? '',
    who: isGroup ? own?.name || names.join(listComma(i18n.locale === 'ar')) : (names[0] ?? ''),
    words: wordsBeside((last && 'text' in last && last.text) || ''),
    avatar: (isGroup ? own?.avatarUrl : others[0]?.avatar) ?? undefined,
  }
}

/**
 * Chats with something unread. Muted and archived ones, and those with somebody blocked or gone, keep quiet, and so do
 * requests but for a seller's: nearly every customer writes for the first time. Only accepted ones are shown by their words.
 */
export function waitingOf(chats: readonly Chat[], userDid: string, isSeller = false): WaitingChats {
  const unread = chats.filter(
    chat => chat.unread > 0 && !chat.isMuted && !isWithBlocked(chat, userDid) && !isWithGone(chat),
  )
  const waiting = unread.filter(chat => isUnder('all', chat))
  const requests = isSeller ? unread.filter(({isRequest}) => isRequest).length : 0
  const total = waiting.length + requests
  if (!total) return NONE
  const newest = waiting.toSorted((a, b) => b.at - a.at).at(0)
  return {total, newest: newest ? peekAt(newest, userDid) : null}
}

/** The conversations that wait for the user, on either chat service. */
export function useWaitingChats(): WaitingChats {
  const did = useSession().currentAccount?.did
  const left = useLeftConvos()
  const {data, hasNextPage: isMore} = useListConvosQuery({
    status: 'accepted',
    readState: 'unread',
    enabled: !!did,
    // The own service tells what comes; the network's has to be asked.
    refetchInterval: COUNTED_EVERY,
  })
  const isSeller = useIsSeller()
  const {data: requests} = useListConvosQuery({
    status: 'request',
    enabled: !!did && isSeller,
    refetchInterval: COUNTED_EVERY,
  })
  const {mirvakConversations} = useMirvakConvoMapping()
  if (!did) return NONE
  const asked = isSeller ? (requests?.pages ?? []) : []
  const convos = [...(data?.pages ?? []), ...asked].flatMap(page => page.convos)
  const here = convos.filter(({id}) => !left.includes(id))
  const waiting = waitingOf(mergeConversations(here, mirvakConversations), did, isSeller)
  return waiting.total ? {...waiting, isMore} : waiting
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
