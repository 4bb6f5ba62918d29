import type {MirvakConversation} from '@/lib/messages/api/types'
import {type Invite, inviteFromText, readInvite, wordsBeside} from '@/lib/messages/invites'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import type {SigInvite} from '@/lib/voz/table/invite'
import {inviterName} from '@/lib/voz/table/invite-words'

/** How long an invite waits, from when it was sent. */
export const INVITE_FRESH = {live: 10_800_000, other: 21_600_000}

/** Somebody asked the user to play, and has had no answer. */
export interface WaitingInvite {
  /** Of the message that carries it. */
  id: string
  invite: Invite
  /** What was said with it. */
  words: string
  /** When it was sent, in milliseconds since the epoch. */
  at: number
  convoId: string
  from: {did: string; name: string; avatar?: string}
  /** To a table of the board game: its service tells of it, and no chat. */
  asked?: SigInvite
}

export const invitedToTable = (asked: SigInvite): WaitingInvite => ({
  id: asked.id,
  invite: {to: 'room', code: asked.code},
  words: '',
  at: asked.at,
  convoId: '',
  from: {
    did: asked.from.did,
    name: inviterName(asked),
    avatar: asked.from.avatar ?? undefined,
  },
  asked,
})

/** The invites that still wait in the last messages of the own chat, newest first. */
export function invitesIn(
  conversations: readonly MirvakConversation[],
  me: string | undefined,
  dismissed: readonly string[],
  now: number,
): WaitingInvite[] {
  if (!me) return []
  const waiting = conversations.flatMap((conversation): WaitingInvite[] => {
    const message = conversation.lastMessage
    const did = message?.sender?.did
    // A stranger's wait with the requests.
    if (conversation.status === 'request') return []
    if (!message?.id || message.deletedAt || !did || did === me) return []
    if (dismissed.includes(message.id)) return []
    const read = inviteOf(message)
    const at = Date.parse(message.sentAt ?? message.createdAt ?? '')
    if (!read || Number.isNaN(at)) return []
    if (now - at > (read.invite.to === 'live' ? INVITE_FRESH.live : INVITE_FRESH.other)) return []
    const from = {did, ...faceIn(conversation, did)}
    return [{...read, id: message.id, at, convoId: conversation.id, from}]
  })
  return waiting.sort((one, other) => other.at - one.at)
}

function inviteOf({embed, text}: {embed?: unknown; text?: string | null}) {
  const invite = readInvite(embed)
  return invite ? {invite, words: wordsBeside(text ?? '')} : inviteFromText(text ?? '')
}

function faceIn({members, name}: MirvakConversation, did: string) {
  const member = members?.find(one => one.did === did)
  const [label] = (member?.handle ?? '').split('.')
  const shown = sanitizeDisplayName(member?.displayName) || label || sanitizeDisplayName(name)
  return {name: shown, avatar: member?.avatar ?? undefined}
}
