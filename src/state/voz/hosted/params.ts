import {isRecord} from '@/base/values'
import type {RoomWish} from '@/state/games/rooms/line'
import type {Friend} from '@/state/games/start'

export interface RoomParams extends RoomWish {
  /** Who is asked to a new room. */
  inviteTo: Friend[]
}

const isFriend = (one: unknown): one is Friend =>
  isRecord(one) && typeof one.did === 'string' && one.did.startsWith('did:')

/** What the screen was opened with. From a link everything is text, so only a code can come from there. */
export function readRoomParams(given: unknown): RoomParams {
  const {code, create, at, inviteTo, public: isPublic} = isRecord(given) ? given : {}
  return {
    game: 'sig',
    code: typeof code === 'string' && /^[a-z0-9]{4,8}$/i.test(code) ? code : undefined,
    create: create === true,
    public: isPublic === true,
    at: typeof at === 'number' ? at : undefined,
    inviteTo: Array.isArray(inviteTo) ? inviteTo.filter(isFriend) : [],
  }
}

/** Another one begins another room: so does each new wish for one. */
export const roomKey = ({code = '', at}: Pick<RoomWish, 'code' | 'at'>) => `${code}|${at ?? ''}`
