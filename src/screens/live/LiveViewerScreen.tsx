import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {mayLeaveOwn} from '@/components/live/may-leave-own'
import {openOwnLive} from '@/components/live/useOpenLive'
import {hosting} from '@/state/live/hosting'
import {useLiveSession} from '@/state/live/session/useLiveSession'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {space} from '@/state/talks/ActiveSpace'
import {activeSpace, setSpaceMinimized} from '@/state/talks/space'
import {joinSpace} from '@/state/talks/start'
import {LiveRoom} from './LiveRoom'

export function LiveViewerScreen({route}: ScreenProps<'LiveViewer'>) {
  const {streamId, roomId, broadcasterDid} = route.params
  const navigation = useNavigation<ScreenNavigation>()
  const close = useGoBack()
  const isFocused = useIsFocused()
  const mayWatch = useMayWatch(streamId, isFocused, close)
  const [tries, setTries] = useState(0)
  const session = useLiveSession({
    role: 'viewer',
    streamId,
    roomId,
    tries,
    hostDid: broadcasterDid,
    active: isFocused && mayWatch,
  })

  const {elsewhere} = session
  const goThere = useEffectEvent(() => {
    if (elsewhere?.what === 'own') navigation.replace('LiveBroadcast')
    if (elsewhere?.what !== 'space') return
    close()
    joinSpace(elsewhere.stream)
  })
  useEffect(() => {
    if (elsewhere) goThere()
  }, [elsewhere])

  return (
    <LiveRoom
      session={session}
      isHost={false}
      onDone={close}
      onRetry={() => setTries(count => count + 1)}
    />
  )
}

/** The room of a live that is on at this phone already, if this is the one. */
function roomOf(streamId: string) {
  if (hosting.get()?.streamId === streamId) return openOwnLive
  if (activeSpace.get().space?.id === streamId) return () => setSpaceMinimized(false)
  return undefined
}

/**
 * Nobody is in two lives at a time. Coming to this one ends the talk that one listens to, and one's own is
 * asked about first; a talk that opens over it takes its place.
 */
function useMayWatch(streamId: string, isFocused: boolean, close: () => void) {
  const {t} = useLingui()
  const [may, setMay] = useState(() => !hosting.get() && !roomOf(streamId))
  const come = useEffectEvent(async () => {
    const openRoom = roomOf(streamId)
    if (openRoom) {
      close()
      return openRoom()
    }
    if (hosting.get()) {
      const body = t`To watch this live, end your own first.`
      if (!(await mayLeaveOwn(body, t`End mine and watch`))) return close()
    } else if (activeSpace.get().space) void space.leave()
    setMay(true)
  })
  useEffect(() => {
    if (isFocused) void come()
    else setMay(false)
  }, [isFocused])

  const isTalking = activeSpace.useValue(state => !!state.space)
  const giveWay = useEffectEvent(() => {
    if (isFocused && may && activeSpace.get().space) close()
  })
  useEffect(() => {
    if (isTalking) giveWay()
  }, [isTalking])
  return may
}
