import {useEffect} from 'react'
import {useDrawn} from '@/components/useDrawn'
import {useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import {getActiveStream} from '@/lib/live/api/streaming/streams'
import {getCurrentState} from '@/platform/app-state'
import {ledTalk} from '@/state/talks/led'
import {activeSpace} from '@/state/talks/space'

let hasLooked = false

/** Whoever was leading a talk on this phone when the app ended goes on with it after its next start. */
export function useResumedSpace() {
  const isReady = useIsMirvakAuthenticated()
  const isDrawn = useDrawn()
  useEffect(() => {
    if (!isReady || !isDrawn || hasLooked) return
    hasLooked = true
    void resume().catch(() => {})
  }, [isReady, isDrawn])
  // Swiped away, the app would live on for the sake of the talk, and be heard by others.
  useEffect(() => leave, [])
}

function leave() {
  hasLooked = false
  // In front, all is only drawn anew, as for another direction of reading.
  if (getCurrentState() !== 'background' || !activeSpace.get().space) return
  void import('@/state/talks/ActiveSpace').then(({space}) => space.drop())
}

async function resume() {
  const led = ledTalk()
  // A live goes on once its host says so.
  if (!led || led.isShow) return
  const {stream} = await getActiveStream()
  // One that began on another phone is led there, and this one would only listen in.
  if (stream?.id !== led.id || stream.status !== 'live' || activeSpace.get().space) return
  const {space} = await import('@/state/talks/ActiveSpace')
  await space.resumeHosting()
}
