import type {LiveSession} from '@/state/live/session/useLiveSession'

/** What every piece of the room is given. */
export interface RoomPiece {
  session: LiveSession
  isHost: boolean
}
