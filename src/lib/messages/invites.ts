import {someText} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {WEB_HOST} from '@/lib/links/hosts'
import {createConversation, sendMessage} from '@/lib/messages/api/conversations'
import {readEmbed} from './view'

/** Somebody is asked to a card table, to a hosted game, or to watch something live. */
export type Invite =
  | {to: 'table' | 'room'; code: string}
  | {
      to: 'live'
      streamId: string
      roomId?: string
      hostDid?: string
      title?: string
      /** The kind of game that is played in the live. */
      game?: string
    }

/** What opens a table or a room. Anything else was never given out by the backend. */
const CODE = /^[a-z0-9]{4,8}$/i

const codeOf = (value: unknown) =>
  typeof value === 'string' && CODE.test(value) ? value : undefined

/** The invite that a message carries. Strangers write it, too: what can't be one is none. */
export function readInvite(embed: unknown): Invite | null {
  const {type, data} = (embed ?? {}) as {type?: unknown; data?: unknown}
  if (type !== 'invite') return null
  const read = readEmbed({type, data}).data
  const invite = (typeof read === 'object' && read ? read : {}) as Record<string, unknown>
  const code = codeOf(invite.code)
  const streamId = someText(invite.streamId)
  switch (invite.to) {
    case 'table':
    case 'room':
      return code ? {to: invite.to, code} : null
    case 'live': {
      const {roomId, hostDid, title, game} = invite
      if (!streamId || (someText(hostDid) && !someText(hostDid)!.startsWith('did:'))) return null
      return {
        to: 'live',
        streamId,
        roomId: someText(roomId),
        hostDid: someText(hostDid),
        title: someText(title),
        game: someText(game),
      }
    }
    default:
      return null
  }
}

/** The page that a browser opens, for those who read the message elsewhere. */
function pageOf(invite: Invite) {
  const [path, id] =
    invite.to === 'live'
      ? ['live', invite.streamId]
      : [invite.to === 'table' ? 'games/mariass' : 'games/room', invite.code]
  return `https://${WEB_HOST}/${path}/${encodeURIComponent(id)}`
}

const PATHS: Record<string, Exclude<Invite['to'], 'live'>> = {
  'games/mariass': 'table',
  'games/room': 'room',
}

/** The invite that stands in a message's words, as `sendInvite` writes it, and the words without it. */
export function inviteFromText(text: string): {invite: Invite; words: string} | null {
  for (const [address, path, rest] of text.matchAll(PAGE)) {
    const invite = inviteAt(path, decode(rest))
    if (invite) return {invite, words: text.replace(address, '').trim()}
  }
  return null
}

/** What a message says beside the address of its invite, for a place where nobody can tap it. */
export const wordsBeside = (text: string) => inviteFromText(text)?.words || text

function inviteAt(path: string, id: string | undefined): Invite | undefined {
  if (!id) return
  const to = PATHS[path]
  if (!to) return {to: 'live', streamId: id}
  const code = codeOf(id)
  return code ? {to, code} : undefined
}

const PAGE = new RegExp(
  `https://${WEB_HOST.replaceAll('.', '\\.')}/(games/mariass|games/room|live)/([^\\s/?#]+)`,
  'g',
)

function decode(part: string) {
  try {
    return decodeURIComponent(part)
  } catch {
    return
  }
}

/** Sends an invite as a message. Without a conversation one is made first. */
export async function sendInvite(
  {did, convoId}: {did: string; convoId?: string},
  invite: Invite,
  words: string,
  clientId: string,
  client = getMirvakApiClient(),
) {
  const into = convoId || unwrap(await createConversation({members: [did]}, client))?.id
  if (!into) throw new Error('There is no conversation')
  unwrap(
    await sendMessage(
      into,
      {
        text: `${words}\n${pageOf(invite)}`,
        embed: {type: 'invite', data: {...invite}},
        clientId,
      },
      client,
    ),
  )
}
