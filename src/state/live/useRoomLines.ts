import {useEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {sendChatMessage} from '@/lib/live/api/streaming/chat'
import {useChatMessagesQuery, useModerationInfoQuery} from '@/state/live/queries/chat'
import {useSession} from '@/state/session'
import {createLines, type RoomLine} from './lines'

export interface RoomLines {
  /** Empty until there is a room. */
  streamId: string
  /** The last ones, oldest first. */
  lines: RoomLine[]
  /** All that are known, for what is counted at the end. */
  all: RoomLine[]
  send(text: string): void
  /** Sends a refused line once more. */
  retry(id: string): void
  /** Says something in the room's own voice, on this phone alone. */
  note(text: string): void
  /** One may not write here any more. */
  isSilenced: boolean
  /** Takes a line away that is deleted, or was never sent. */
  drop(id: string): void
}

const linesOf = (did: string, streamId: string) => ({
  did,
  streamId,
  ...createLines(did, line => sendChatMessage(streamId, line)),
})

/** What is said and given in a room, without those whom its host muted or removed. */
export function useRoomLines(streamId = '', isLive = true): RoomLines {
  const did = useSession().currentAccount?.did ?? ''
  const [room, setRoom] = useState(() => linesOf(did, streamId))
  if (room.streamId !== streamId || room.did !== did) setRoom(linesOf(did, streamId))
  const {data: listed} = useChatMessagesQuery(streamId, isLive)
  const {data: {muted, blocked} = NOBODY} = useModerationInfoQuery(streamId)
  useEffect(() => {
    if (listed) room.list(listed)
  }, [room, listed])

  const known = useStore(room.store)
  const silent = new Set([...muted, ...blocked])
  const isSilenced = silent.delete(did)
  const all = silent.size ? known.filter(line => !silent.has(line.did)) : known
  const lines = all.length > MOST ? all.slice(-MOST) : all
  const {send, retry, note, drop} = room
  return {streamId, lines, all, isSilenced, send, retry, note, drop}
}

/** More than anybody scrolls back to in a live. */
const MOST = 300
const NOBODY = {muted: [], blocked: []}
