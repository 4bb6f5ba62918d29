import {createConversation, sendMessage} from '@/lib/api/mirvak/chat/calls'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {WEB_HOST} from '@/lib/constants'
import {randomUUID} from '@/platform/random'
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

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/** The invite that a message carries. */
export function readInvite(embed: unknown): Invite | null {
  const {type, data} = (embed ?? {}) as {type?: unknown; data?: unknown}
  if (type !== 'invite') return null
  const read = readEmbed({type, data}).data
  const invite = (typeof read === 'object' && read ? read : {}) as Record<string, unknown>
  const [code, streamId] = [textOf(invite.code), textOf(invite.streamId)]
  switch (invite.to) {
    case 'table':
    case 'room':
      return code ? {to: invite.to, code} : null
    case 'live': {
      if (!streamId) return null
      const {roomId, hostDid, title, game} = invite
      return {
        to: 'live',
        streamId,
        roomId: textOf(roomId),
        hostDid: textOf(hostDid),
        title: textOf(title),
        game: textOf(game),
      }
    }
    default:
      return null
  }
}

const GAMES: Record<string, string> = {sig: 'Voz', mariass: 'Mariass', ronda: 'Ronda'}

/** What a card game is called in an invite. */
export const gameName = (game: string | undefined): string | undefined =>
  game !== undefined && Object.hasOwn(GAMES, game) ? GAMES[game] : undefined

/** The page that a browser opens, for those who read the message elsewhere. */
function pageOf(invite: Invite) {
  const [path, id] =
    invite.to === 'live'
      ? ['live', invite.streamId]
      : [invite.to === 'table' ? 'games/mariass' : 'games/room', invite.code]
  return `https://${WEB_HOST}/${path}/${encodeURIComponent(id)}`
}

/** Sends an invite as a message. Without a conversation one is made first. */
export async function sendInvite(
  {did, convoId}: {did: string; convoId?: string},
  invite: Invite,
  words: string,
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
        clientId: randomUUID(),
      },
      client,
    ),
  )
}
