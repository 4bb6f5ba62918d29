import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {ChatMember, WireMessage} from '@/lib/messages/api/types'
import {wordsBeside} from '@/lib/messages/invites'
import type {Chat} from '@/lib/messages/merge'
import {nameOrHandle} from '@/lib/strings/display-names'
import {isDeletedAccount} from '@/lib/strings/handles'
import {isolated} from '@/lib/strings/text'

type Words = Pick<I18n, '_'>

/** What a row says of its last message, and when that came. */
export interface Preview {
  text: string
  /** The text in three: what stands in the middle was looked for. */
  parts?: [before: string, found: string, after: string]
  at?: string
}

function kindOf(i18n: Words, type: string): string {
  switch (type) {
    case 'voice':
      return i18n._(msg`Voice message`)
    case 'image':
      return i18n._(msg`Photo`)
    case 'video':
      return i18n._(msg`Video`)
    case 'location':
      return i18n._(msg`Location`)
    case 'document':
      return i18n._(msg`Document`)
    default:
      return i18n._(msg`Attachment`)
  }
}

function actionIn(data: unknown): unknown {
  if (typeof data !== 'string') return (data as {action?: unknown} | null | undefined)?.action
  try {
    return JSON.parse(data)?.action
  } catch {
    return undefined
  }
}

function eventText(i18n: Words, data: unknown): string {
  switch (actionIn(data)) {
    case 'group_created':
      return i18n._(msg`The group was made`)
    case 'name_changed':
      return i18n._(msg`The group has a new name`)
    case 'members_added':
      return i18n._(msg`Somebody joined the group`)
    case 'member_removed':
      return i18n._(msg`Somebody was removed from the group`)
    case 'member_left':
      return i18n._(msg`Somebody left the group`)
    case 'role_changed':
      return i18n._(msg`Somebody has a new role in the group`)
    default:
      return i18n._(msg`The group has changed`)
  }
}

const you = (i18n: Words) => i18n._(msg({message: 'You', comment: 'Before one’s own last message'}))

function says(i18n: Words, who: string, said: string) {
  const words = isolated(said)
  return i18n._(msg`${who}: ${words}`)
}

/** What somebody in a chat is called. Whoever deleted their account is in it still. */
export function memberName(i18n: Words, member?: {handle: string; displayName?: string}) {
  if (member && isDeletedAccount(member)) return i18n._(msg`Deleted account`)
  return nameOrHandle(member) ?? i18n._(msg`Somebody`)
}

const senderIn = (i18n: Words, members: readonly ChatMember[], did: string | undefined) =>
  memberName(
    i18n,
    members.find(member => member.did === did),
  )

type Last = Partial<Pick<WireMessage, 'sender' | 'text' | 'embed' | 'deletedAt'>>

function wordsOf(i18n: Words, {text, embed, deletedAt}: Last): string {
  if (deletedAt) return i18n._(msg`This message was deleted`)
  if (text) return wordsBeside(text).replace(/\s+/g, ' ').trim()
  return embed?.type && embed.type !== 'none' ? kindOf(i18n, embed.type) : ''
}

/** Stands for the words of somebody whom the reader blocks, and who writes in the same group. */
export const blockedWords = (i18n: Words) => i18n._(msg`From somebody you blocked`)

function networkLast(i18n: Words, last: ConvoView['lastMessage']): Last {
  if (!last) return {}
  if (last.$type === 'chat.zudi.convo.defs#deletedMessageView') {
    return {text: i18n._(msg`This message was deleted`), sender: last.sender}
  }
  const {text, embed, sender} = last
  return {
    text: text || (embed ? i18n._(msg({message: 'Post', context: 'What a message carries'})) : ''),
    sender,
  }
}

/** Whoever reads the list. */
export interface Reader {
  did: string
  /** In a group. Between two, whole rows tell of it. */
  isBlocked?: (did: string) => boolean
}

/**
 * A chat's last words, wherever it is listed; empty where there are none. The newer of the two services' last messages
 * counts. Between two, the row already names the other.
 */
export function lastWords(
  i18n: Words,
  {convo, own, isOwnNewer}: Partial<Chat>,
  {did, isBlocked}: Reader,
): Preview {
  const ownLast = own?.lastMessage
  const isOwn = !!ownLast && (isOwnNewer || !convo?.lastMessage)
  const last = isOwn ? ownLast : networkLast(i18n, convo?.lastMessage)
  const at = isOwn
    ? (ownLast.sentAt ?? ownLast.createdAt ?? own?.lastMessageAt ?? undefined)
    : convo?.lastMessage?.sentAt
  const {sender, embed} = last
  const isGroup = own?.type === 'group'
  if (isGroup && embed?.type === 'system') return {text: eventText(i18n, embed.data), at}
  if (isGroup && sender && isBlocked?.(sender.did)) return {text: blockedWords(i18n), at}
  const text = wordsOf(i18n, last)
  if (!text) return {text, at}
  if (sender?.did === did) return {text: says(i18n, you(i18n), text), at}
  return {text: isGroup ? says(i18n, senderIn(i18n, own.members, sender?.did), text) : text, at}
}

/** The same for a row that says so where there are none. */
export function chatPreview(i18n: Words, chat: Partial<Chat>, reader: Reader): Preview {
  const last = lastWords(i18n, chat, reader)
  return {...last, text: last.text || i18n._(msg`No messages yet`)}
}

/** What a chat is called: a group by its own name, any other by who else is in it. */
export function chatName(i18n: Words, {convo, own}: Partial<Chat>, userDid: string) {
  const unnamed = msg({
    message: 'Group',
    comment: 'A conversation of several people without a name',
  })
  if (own?.type === 'group') return own.name?.trim() || i18n._(unnamed)
  const {members} = convo ?? own ?? {members: []}
  return memberName(i18n, members.find(({did}) => did !== userDid) ?? members[0])
}
