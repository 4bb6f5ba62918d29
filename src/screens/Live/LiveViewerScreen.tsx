/*
 * Shows another person's live to a viewer. The session is active only while the screen has focus
 * and `useMayWatch` allows it; a user with a live of their own is asked first, and the answer
 * either closes this screen or ends that live. When the session reports that the user belongs
 * `elsewhere`, the screen gives way to the broadcast screen or to a space.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import {hosting} from '@/state/live/hosting'
import {useLiveSession} from '@/state/live/session/useLiveSession'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {joinSpace} from '@/state/space/start'
import {LiveRoom} from './LiveRoom'

export function LiveViewerScreen({route}: ScreenProps<'LiveViewer'>) {
  const {streamId, roomId, broadcasterDid} = route.params
  const navigation = useNavigation<ScreenNavigation>()
  const close = useGoBack()
  const isFocused = useIsFocused()
  const mayWatch = useMayWatch(close)
  const [tries, setTries] = useState(0)
  const session = useLiveSession({
    ...{role: 'viewer', streamId, roomId, tries},
    hostDid: broadcasterDid,
    active: isFocused && mayWatch,
  })

  const {elsewhere} = session
  // An effect event reads the newest `close` and `navigation` without being a dependency, so the
  // effect below runs again only when `elsewhere` changes.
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

/** Nobody is in two lives at a time. Who has one of their own on air is asked first. */
function useMayWatch(close: () => void) {
  const {t} = useLingui()
  const [may, setMay] = useState(() => !hosting.get())
  const ask = useEffectEvent(async () => {
    const answer = await showNotice({
      title: t`You are live yourself`,
      body: t`To watch this live, end your own first.`,
      actions: [
        {key: 'end', label: t`End mine and watch`, tone: 'strong'},
        {key: 'stay', label: t`Stay live`},
      ],
    })
    if (answer !== 'end') return close()
    // The own live has to end before `may` turns true, since that is what activates the session.
    await hosting.get()?.end()
    setMay(true)
  })
  useEffect(() => {
    if (!may) void ask()
  }, [may])
  return may
}
