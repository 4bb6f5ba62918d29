/*
 * Ties a room's carrier to the table voice: signals that come in go to take, and the voice is
 * enabled while there is a room and no end.
 */
import {useEffect} from 'react'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {useVoicesAt} from '@/state/games/sig/useVoicesAt'
import {useTableVoice} from '@/state/voice/voice'

/** The voices of a room. */
export function useRoomTalk({me, room, end, carrier}: GameRoomHook) {
  const {send, onRtc, lineUp} = carrier
  const voice = useTableVoice({me, send, lineUp, enabled: !!room && !end})
  const {take} = voice
  useEffect(() => onRtc(take), [onRtc, take])
  // People marked away are left out.
  const here = room?.people.flatMap(({did, away}) => (away ? [] : [did])) ?? []
  const muted = useVoicesAt(room?.code, here, voice)
  return {voice, muted}
}

export type RoomTalk = ReturnType<typeof useRoomTalk>
