import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {useDrawn} from '@/base/useDrawn'
import {IS_GAMES_APP} from '@/env'
import {useFollowLiveStreams} from '@/state/live/live-now'
import {setLiveStatus, tellLiveStatus} from '@/state/live/status'
import {useAgent} from '@/state/session'

/** Marks the pictures of those who are live, once the first screen is there. Players look for other things. */
export function useLiveRings() {
  useFollowLiveStreams(useDrawn() && !IS_GAMES_APP)
  const agent = useAgent()
  const queryClient = useQueryClient()
  useEffect(
    () => tellLiveStatus.fill((...now) => setLiveStatus(agent, queryClient, ...now)),
    [agent, queryClient],
  )
}
