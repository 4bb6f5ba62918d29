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
