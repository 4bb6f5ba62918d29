import {useEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {LiveEngine} from './engine'
import type {LiveState} from './types'

interface Options {
  streamId: string
  roomId?: string
  hostDid?: string
  /** Whether one watches now. */
  active: boolean
  /** A change tries once more. */
  tries: number
}

export type LiveSession = LiveState & ReturnType<typeof operationsOf>

/** Somebody else's live, for as long as its screen is there. */
export function useLiveSession({streamId, roomId, hostDid, active, tries}: Options): LiveSession {
  const [engine] = useState(() => new LiveEngine())
  const state = useStore(engine.store)

  useEffect(() => {
    if (!active) return
    void engine.watch({streamId, roomId, hostDid})
    return engine.leave
  }, [engine, active, streamId, roomId, hostDid, tries])

  return {...state, ...operationsOf(engine)}
}

/** What the room may do, each for itself: the engine is no value to be taken apart by a view. */
export const operationsOf = ({
  start,
  resume,
  end,
  leave,
  leaveBehind,
  openMic,
  closeMic,
  setMuted,
  turnCamera,
  closeCamera,
  openCamera,
  words: {on, onSound, sendSound, onGame, sendGame, sendGameTo},
}: LiveEngine) => ({
  start,
  resume,
  end,
  leave,
  leaveBehind,
  openMic,
  closeMic,
  setMuted,
  turnCamera,
  closeCamera,
  openCamera,
  on,
  onSound,
  sendSound,
  onGame,
  sendGame,
  sendGameTo,
})
