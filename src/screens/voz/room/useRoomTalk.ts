import {useCallback, useEffect, useSyncExternalStore} from 'react'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {isSpeaking, subscribeVoice} from '@/state/games/voice/levels'
import {useTableVoice} from '@/state/games/voice/voice'
import {useVoicesAt} from '@/state/voz/useVoicesAt'
import type {MicState} from '../table/faces/FaceMark'

/** The voices of a room. */
export function useRoomTalk({me, room, end, carrier}: GameRoomHook) {
  const {send, onRtc, lineUp} = carrier
  const voice = useTableVoice({me, send, lineUp, enabled: !!room && !end})
  const {take, on} = voice
  useEffect(() => onRtc(take), [onRtc, take])
  const here = room?.people.flatMap(({did, away}) => (away ? [] : [did])) ?? []
  const muted = useVoicesAt(room?.code, here, voice)
  const speakers = useSpeakers(here.join(' '))

  /** Nobody tells whose microphone is on: one hears who speaks. */
  const micOf = (did: string): MicState | undefined => {
    if (did === me) return on ? 'on' : 'off'
    if (muted.has(did)) return 'muted'
    return speakers.includes(did) ? 'on' : undefined
  }
  return {voice, micOf}
}

export type RoomTalk = ReturnType<typeof useRoomTalk>

/** Who of these speaks right now. */
function useSpeakers(dids: string): string[] {
  const subscribe = useCallback(
    (listener: () => void) => {
      const stops = dids.split(' ').map(did => subscribeVoice(did, listener))
      return () => {
        for (const stop of stops) stop()
      }
    },
    [dids],
  )
  const now = () => dids.split(' ').filter(isSpeaking).join(' ')
  return useSyncExternalStore(subscribe, now, now).split(' ')
}
