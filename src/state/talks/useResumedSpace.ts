import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useEffect} from 'react'
import {useDrawn} from '@/base/useDrawn'
import {useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import {getActiveStream, stopStream} from '@/lib/live/api/streaming/streams'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {activeLive, isOn} from '@/state/live/active'
import {endOnServer, endPlan} from '@/state/live/session/on-server'
import {tellLiveStatus} from '@/state/live/status'
import {tellIfOver} from '@/state/live/tell-if-over'
import {showNotice} from '@/state/shell/notices'
import {ledTalk} from '@/state/talks/led'

let hasLooked = false

/**
 * Whoever was leading a live or a talk on this phone when the app ended goes on with it after its next start, if
 * they wish.
 */
export function useResumedSpace() {
  const isReady = useIsMirvakAuthenticated()
  const isDrawn = useDrawn()
  useEffect(() => {
    if (!isReady || !isDrawn) return
    look()
    // Where the answer was lost, it is asked for again.
    const {remove} = onAppStateChange(state => {
      if (state === 'active') look()
    })
    return remove
  }, [isReady, isDrawn])
  // Swiped away, the app would live on for the sake of the talk, and be heard by others.
  useEffect(() => leave, [])
}

function look() {
  if (hasLooked) return
  hasLooked = true
  resume().catch(() => {
    hasLooked = false
  })
}

function leave() {
  hasLooked = false
  // In front, all is only drawn anew, as for another direction of reading.
  if (getCurrentState() !== 'background' || !isOn(activeLive.get())) return
  void import('@/state/live/session/own').then(({live}) => live.leave())
}

async function resume() {
  const led = ledTalk()
  if (!led) return
  const {stream} = await getActiveStream()
  // One that began on another phone is led there, and this one would only listen in.
  if (stream?.id !== led.id || stream.status !== 'live' || isOn(activeLive.get())) return
  const end = () => {
    if (led.isShow) void tellLiveStatus(false)
    void endPlan(led.planId)
    return endOnServer(led.id, stopStream)
  }
  if (led.isOver) return end()
  const goOn = led.isShow ? msg`Continue with your live` : msg`Continue with your talk`
  // Nobody is seen or heard who doesn't know it.
  const answer = await showNotice({
    title: i18n._(msg`You are still live`),
    body: stream.title,
    actions: [
      {key: 'resume', label: i18n._(goOn), tone: 'strong'},
      {key: 'end', label: i18n._(msg`End it`)},
    ],
  })
  if (answer === 'end') return end()
  if (answer !== 'resume') return
  if (!led.isShow) return (await import('@/state/talks/ActiveSpace')).resumeHosting()
  const {live} = await import('@/state/live/session/own')
  tellIfOver(await live.resume())
}
