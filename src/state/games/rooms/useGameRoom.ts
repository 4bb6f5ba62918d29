import {useEffect, useState} from 'react'
import {createStore, useStore} from '@/base/store'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {type GameRoom, type RoomEnd, type RoomPerson, roomCanKick} from '@/lib/games/api/rooms'
import type {VoiceCarrier} from '@/lib/games/voice/carrier'
import {phoneWakes} from '@/lib/voz/api/line/phone-wakes'
import {useSession} from '@/state/session'
import {useGameToken} from '../token'
import {NO_ROOM, RoomLine, type RoomState, type RoomWish} from './line'

export interface GameRoomHook {
  me: string | undefined
  room: GameRoom | null
  status: RoomState['status']
  /** Why the room is over for the user; nothing while it isn't. */
  end: RoomEnd | null
  /** To everybody in the room, or to one. */
  send(data: unknown, to?: string): void
  /** `from` is who the server says it was. */
  onData(listener: (data: unknown, from: string) => void): () => void
  /** Counts from the host alone. */
  setTeam(did: string, team: RoomPerson['team']): void
  /** For good. Without it, the place is kept for a minute. */
  leave(): void
  /** For the host of a room that allows it. */
  kick?(did: string): void
  carrier: VoiceCarrier
}

/** Somebody's life in a hosted room, as long as the screen is there. */
export function useGameRoom({game, code, create, public: isPublic, at}: RoomWish): GameRoomHook {
  const me = useSession().currentAccount?.did
  const hasToken = useGameToken() !== undefined
  const [state] = useState(() => createStore<RoomState>(NO_ROOM))
  const [line, setLine] = useState<RoomLine>()
  const {room, status, end} = useStore(state)

  useEffect(() => {
    if (!me || !hasToken || !(code || create)) return
    const wish = {game, code, create, public: isPublic, at}
    const token = () => getMirvakApiClient().getJwtToken()
    const opened = new RoomLine(wish, me, {token}, state)
    opened.start()
    setLine(opened)
    const unwake = phoneWakes(opened.wake)
    return () => {
      unwake()
      opened.close()
      setLine(undefined)
      // Whoever comes next sees nothing of it.
      state.set(NO_ROOM)
    }
  }, [me, hasToken, game, code, create, isPublic, at, state])

  return {
    me,
    room,
    status,
    end,
    send: (data, to) => line?.send(data, to),
    onData: listener => line?.onData(listener) ?? (() => {}),
    setTeam: (did, team) => line?.setTeam(did, team),
    leave: () => line?.leave(),
    kick: room && room.host === me && roomCanKick(room) ? did => line?.kick(did) : undefined,
    carrier: {
      send: (to, data) => line?.signal(to, data),
      onRtc: listener => line?.onRtc((data, from) => listener(from, data)) ?? (() => {}),
      lineUp: status === 'open',
    },
  }
}
