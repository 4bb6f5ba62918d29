import {i18n} from '@lingui/core'
import {makeMutable} from 'react-native-reanimated'
import type {ActorViewerState} from '@/atproto/lexicon/actor'
import {registerAccountReset} from '@/base/account-scope'
import {type Chat, isUnder, mergeConversations} from '@/lib/messages/merge'
import {chatName, lastWords} from '@/lib/messages/preview'
import {isDeletedAccount} from '@/lib/strings/handles'
import {overlayOwnProfileViewer} from '@/state/cache/own-engagement'
import {useMirvakConvoMapping} from '@/state/messages/own/conversations'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useIsSeller} from '@/state/money/queries/seller'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import type {Held} from '@/state/queries/held-behind'
import {together} from '@/state/queries/together'
import {useHasWorked} from '@/state/rides/drive/online'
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

export const isWithGone = ({convo, own, isGroup}: Chat) =>
  !isGroup && !!(convo ?? own)?.members.some(isDeletedAccount)

function peekAt(chat: Chat, did: string, isBlocked: (did: string) => boolean): ChatPeek {
  const {convo, own, isGroup} = chat
  const other = (convo ?? own)?.members.find(member => member.did !== did)
  return {
    convoId: convo?.id ?? own?.id ?? '',
    who: chatName(i18n, chat, did),
    words: lastWords(i18n, chat, {did, isBlocked}).text,
    avatar: (isGroup ? own?.avatarUrl : other?.avatar) ?? undefined,
  }
}

/**
 * Chats with something unread. Muted and archived ones, and those with somebody blocked or gone, keep quiet, and so do
 * requests but for those whom customers or riders write to: nearly all of them do so for the first time. Only accepted
 * ones are shown by their words.
 */
export function waitingOf(
  chats: readonly Chat[],
  userDid: string,
  hearsRequests = false,
  isBlocked: (did: string) => boolean = () => false,
): WaitingChats {
  const unread = chats.filter(
    chat => chat.unread > 0 && !chat.isMuted && !isWithBlocked(chat, userDid) && !isWithGone(chat),
  )
  const waiting = unread.filter(chat => isUnder('all', chat))
  const requests = hearsRequests ? unread.filter(({isRequest}) => isRequest).length : 0
  const total = waiting.length + requests
  if (!total) return NONE
  const newest = waiting.toSorted((a, b) => b.at - a.at).at(0)
  return {total, newest: newest ? peekAt(newest, userDid, isBlocked) : null}
}

/** The conversations that wait for the user, on either chat service. */
export function useWaitingChats(held: Held = {}): WaitingChats {
  const did = useSession().currentAccount?.did
  const left = useLeftConvos()
  const {data, hasNextPage: isMore} = useListConvosQuery({
    status: 'accepted',
    readState: 'unread',
    enabled: !!did,
    // The own service tells what comes; the network's has to be asked.
    refetchInterval: COUNTED_EVERY,
    ...held.pages,
  })
  const isSeller = useIsSeller()
  const hearsRequests = useHasWorked() || isSeller
  const {data: requests} = useListConvosQuery({
    status: 'request',
    enabled: !!did && hearsRequests,
    refetchInterval: COUNTED_EVERY,
    ...held.pages,
  })
  const {mirvakConversations} = useMirvakConvoMapping(held)
  const isBlocked = useIsBlocked()
  if (!did) return NONE
  const asked = hearsRequests ? (requests?.pages ?? []) : []
  const convos = [...(data?.pages ?? []), ...asked].flatMap(page => page.convos)
  const here = convos.filter(({id}) => !left.includes(id))
  const chats = mergeConversations(here, mirvakConversations)
  const waiting = waitingOf(chats, did, hearsRequests, isBlocked)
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
