import type {ConvoView} from '@/atproto/lexicon/chat'
import {timeOf} from '@/base/time'
import type {MirvakConversation} from '@/lib/messages/api/types'

/** Who is in a conversation, the user included; the same for the same people in whatever order. */
export const memberKey = (members: readonly {did: string}[]) =>
  [...new Set(members.map(({did}) => did))].sort().join()

/** A row of the list of everybody the user writes with. One of `convo` and `own` is there, or both. */
export interface Chat {
  key: string
  /** On the network's chat service. */
  convo?: ConvoView
  /** On the own one. Where both are there, the row stands for both. */
  own?: MirvakConversation
  /** The own service has the newer last message. */
  isOwnNewer: boolean
  /** When the last message came, in milliseconds; 0 when there is none. */
  at: number
  unread: number
  isGroup: boolean
  isRequest: boolean
  isPinned: boolean
  isArchived: boolean
  isMuted: boolean
}

/** By their conversation: a list draws no row that has not changed. */
const rowsMade = new WeakMap<ConvoView | MirvakConversation, Chat>()

function chatOf(convo: ConvoView | undefined, own: MirvakConversation | undefined): Chat {
  const key = (convo ?? own)!
  const known = rowsMade.get(key)
  if (known && known.convo === convo && known.own === own) return known
  const chat = newChat(convo, own)
  rowsMade.set(key, chat)
  return chat
}

function newChat(convo: ConvoView | undefined, own: MirvakConversation | undefined): Chat {
  const isGroup = own?.type === 'group'
  const networkAt = timeOf(convo?.lastMessage?.sentAt)
  const {sentAt, createdAt} = own?.lastMessage ?? {}
  const ownAt = timeOf(own?.lastMessageAt ?? sentAt ?? createdAt)
  return {
    key: convo?.id ?? `${isGroup ? 'group' : 'own'}-${own?.id}`,
    convo,
    own,
    isOwnNewer: !convo || ownAt > networkAt,
    at: Math.max(networkAt, ownAt),
    // What is said on the network's service comes to the own one, too: nothing counts twice.
    unread: Math.max(convo?.unreadCount ?? 0, own?.unreadCount ?? 0),
    isGroup,
    isRequest: (convo ?? own)?.status === 'request',
    isPinned: own?.isPinned ?? false,
    isArchived: own?.isArchived ?? false,
    isMuted: (convo?.muted || own?.isMuted) ?? false,
  }
}

const rank = ({isPinned, unread}: Chat) => (isPinned ? 2 : 0) + (unread ? 1 : 0)

/** A request hides no conversation that the user writes in already: only another request. */
export const isApart = (convo?: Pick<ConvoView, 'status'>, own?: MirvakConversation) =>
  convo?.status === 'request' && own?.status !== 'request'

/**
 * One row a person over both services: the pinned ones first, then those with something unread, then the
 * newest. A conversation of the network stands for the own one between the same two, unless they are apart.
 */
export function mergeConversations(
  convos: readonly ConvoView[],
  own: readonly MirvakConversation[],
): Chat[] {
  const twins = new Map(
    own.filter(({type}) => type !== 'group').map(one => [memberKey(one.members), one]),
  )
  const paired = new Set<MirvakConversation>()
  const rows = new Map<string, Chat>()
  for (const convo of convos) {
    const found = twins.get(memberKey(convo.members))
    const twin = isApart(convo, found) ? undefined : found
    if (twin) paired.add(twin)
    // Pages that were read one after the other can both hold it.
    if (!rows.has(convo.id)) rows.set(convo.id, chatOf(convo, twin))
  }
  const alone = own.filter(one => !paired.has(one)).map(one => chatOf(undefined, one))
  return [...rows.values(), ...alone].sort((a, b) => rank(b) - rank(a) || b.at - a.at)
}

/** Those between two on either service, the newest first. */
export const recentChats = (
  convos: readonly ConvoView[],
  own: readonly MirvakConversation[],
): Chat[] =>
  mergeConversations(convos, own)
    .filter(chat => !chat.isGroup && isUnder('all', chat))
    .sort((a, b) => b.at - a.at)

export type ChatFilter = 'all' | 'pinned' | 'archived' | 'groups' | 'requests'

/** Whether a row stands under one of the list's filters. */
export function isUnder(filter: ChatFilter, chat: Chat): boolean {
  if (filter === 'requests') return chat.isRequest
  if (chat.isRequest) return false
  if (filter === 'archived') return chat.isArchived
  if (filter === 'pinned') return chat.isPinned
  if (filter === 'groups') return chat.isGroup
  return !chat.isArchived
}
