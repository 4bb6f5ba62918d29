import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {activeLive, isHosting, isOn, setLiveMinimized} from '@/state/live/active'
import {mayLeaveOwn} from '@/state/live/may-leave-own'
import {quitLive} from '@/state/live/session/own'
import {useLiveSession} from '@/state/live/session/useLiveSession'
import {giveWay, useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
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
    streamId,
    roomId,
    tries,
    hostDid: broadcasterDid,
    active: isFocused && mayWatch,
  })

  const {elsewhere} = session
  const goThere = useEffectEvent(() => {
    if (elsewhere?.what === 'own') giveWay(navigation, 'LiveBroadcast')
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
      isInFront={isFocused}
      onDone={close}
      onRetry={() => setTries(count => count + 1)}
    />
  )
}

/** Whether this very live goes on at this phone already, over the app. */
const isHere = (streamId: string) =>
  isOn(activeLive.get()) && activeLive.get().streamId === streamId

/**
 * Nobody is in two lives at a time. Coming to this one ends the talk that one listens to, and one's own is
 * asked about first; one that opens over it takes its place.
 */
function useMayWatch(streamId: string, isFocused: boolean, close: () => void) {
  const {t} = useLingui()
  const [may, setMay] = useState(() => !isHosting() && !isHere(streamId))
  const come = useEffectEvent(async () => {
    if (isHere(streamId)) {
      close()
      return setLiveMinimized(false)
    }
    if (isHosting()) {
      const body = t`To watch this live, end your own first.`
      if (!(await mayLeaveOwn(body, t`End mine and watch`))) return close()
    }
    quitLive()
    setMay(true)
  })
  useEffect(() => {
    if (isFocused) void come()
    else setMay(false)
  }, [isFocused])

  const isElsewhere = activeLive.useValue(isOn)
  const giveWay = useEffectEvent(() => {
    if (isFocused && may && isOn(activeLive.get())) close()
  })
  useEffect(() => {
    if (isElsewhere) giveWay()
  }, [isElsewhere])
  return may
}
