import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {useAgent} from '@/state/session'
import {onRoomChanged} from '../changes'
import {setLiveStatus} from '../status'
import {LiveEngine} from './engine'
import type {LiveState} from './types'

interface Options {
  role: 'host' | 'viewer'
  /** Of a viewer: what to watch. */
  streamId?: string
  roomId?: string
  hostDid?: string
  /** Whether a viewer watches now. */
  active?: boolean
  /** A change has a viewer try once more. */
  tries?: number
}

type Operations = Omit<LiveEngine, 'store' | 'watch'>

export type LiveSession = LiveState & Operations

/** One live room, for as long as its screen is there. */
export function useLiveSession({
  role,
  streamId,
  roomId,
  hostDid,
  active = true,
  tries = 0,
}: Options) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [engine] = useState(
    () =>
      new LiveEngine({
        role,
        did: agent.did,
        setLiveStatus: (...now) => setLiveStatus(agent, queryClient, ...now),
        onChanged: (what, id) => onRoomChanged(queryClient, what, id),
      }),
  )
  const state = engine.store.useValue()

  useEffect(() => {
    if (role !== 'viewer' || !active || !streamId) return
    void engine.watch({streamId, roomId, hostDid})
    return engine.leave
  }, [engine, role, active, streamId, roomId, hostDid, tries])

  // A host who closes the screen in whatever way is off the air.
  useEffect(() => (role === 'host' ? () => void engine.end() : undefined), [engine, role])

  return {...state, ...operationsOf(engine)} satisfies LiveSession
}

const operationsOf = ({
  start,
  resume,
  end,
  leave,
  openMic,
  closeMic,
  setMuted,
  turnCamera,
  closeCamera,
  on,
  onSound,
  sendSound,
  onGame,
  sendGame,
  sendGameTo,
}: LiveEngine) => ({
  start,
  resume,
  end,
  leave,
  openMic,
  closeMic,
  setMuted,
  turnCamera,
  closeCamera,
  on,
  onSound,
  sendSound,
  onGame,
  sendGame,
  sendGameTo,
})
