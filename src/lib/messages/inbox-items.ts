import type {ConvoView} from '@/atproto/lexicon/chat'
import type {MirvakConversation} from '@/lib/messages/api/types'
import type {Chat} from '@/lib/messages/merge'
import {matches} from '@/lib/strings/find'

/** A row that leads out of the chats, to what is bought and sold. */
export interface NavItem {
  type: 'NAV_LINK'
  key: 'purchases' | 'orders'
  /** What waits there. */
  count: number
}

/** `chat` tells what both services know of the conversation together. */
type ChatItem =
  | {type: 'CONVERSATION'; key: string; conversation: ConvoView; isMirvak: boolean; chat?: Chat}
  | {type: 'MIRVAK_CONVERSATION'; key: string; mirvakConvo: MirvakConversation; chat?: Chat}
  | {type: 'GROUP_CONVERSATION'; key: string; mirvakConvo: MirvakConversation; chat?: Chat}

export type ListItem = ChatItem | NavItem

const itemsMade = new WeakMap<Chat, ChatItem>()

/** The same item for the same chat, so that its row is drawn once. */
export function itemOf(chat: Chat): ChatItem {
  const item = itemsMade.get(chat) ?? newItem(chat)
  itemsMade.set(chat, item)
  return item
}

function newItem(chat: Chat): ChatItem {
  const {key, convo, own, isGroup} = chat
  if (convo) return {type: 'CONVERSATION', key, conversation: convo, isMirvak: !!own, chat}
  const type = isGroup ? 'GROUP_CONVERSATION' : 'MIRVAK_CONVERSATION'
  return {type, key, mirvakConvo: own!, chat}
}

interface Named {
  did: string
  displayName?: string
  handle?: string
}

function namesIn(item: {type: string}, userDid: string): (string | undefined)[] {
  const of = (members: readonly Named[]) =>
    members
      .filter(({did}) => did !== userDid)
      .flatMap(({displayName, handle}) => [displayName, handle])
  const {type, conversation, mirvakConvo} = item as {
    type: string
    conversation: ConvoView
    mirvakConvo: MirvakConversation
  }
  if (type === 'CONVERSATION') return of(conversation.members)
  if (type === 'MIRVAK_CONVERSATION' || type === 'GROUP_CONVERSATION') {
    return [mirvakConvo.name, ...of(mirvakConvo.members)]
  }
  return []
}

/** Whether somebody in the conversation, or the conversation itself, is called so. */
export function chatMatches(item: {type: string}, query: string, userDid: string): boolean {
  return query.trim() !== '' && matches(query, ...namesIn(item, userDid))
}

/**
 * The network's chats come page by page, the own ones at once. Of these the ones wait that stand below the
 * last page: the next one would push them down.
 */
export function withinPages(chats: Chat[], lastPage: readonly ConvoView[] | undefined): Chat[] {
  if (!lastPage?.length) return chats
  const times = lastPage.map(({lastMessage}) => Date.parse(lastMessage?.sentAt ?? '') || Infinity)
  const until = Math.min(...times)
  return chats.filter(
    ({convo, isPinned, unread, at}) => convo || isPinned || unread > 0 || at >= until,
  )
}
