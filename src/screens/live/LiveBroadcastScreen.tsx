import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {mayLeaveOwn} from '@/components/live/may-leave-own'
import {callOf} from '@/components/live/Speaker'
import {hosting} from '@/state/live/hosting'
import {useLiveSession} from '@/state/live/session/useLiveSession'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {startSpace} from '@/state/talks/start'
import type {Choice} from './BeforeStart'
import {Beginning} from './Beginning'
import {LiveRoom} from './LiveRoom'
import {useGameLive} from './useGameLive'

export function LiveBroadcastScreen({route: {params}}: ScreenProps<'LiveBroadcast'>) {
  const {t} = useLingui()
  const session = useLiveSession({role: 'host'})
  const {currentAccount} = useSession()
  const {data: own} = useProfileQuery({did: currentAccount?.did})
  const close = useGoBack()
  const {phase, streamId, start, resume, end} = session
  const hasGame = useGameLive(session, params, callOf(own ?? currentAccount))
  const [choice, setChoice] = useState<Choice>()

  const isOn = phase === 'starting' || phase === 'live'
  useEffect(() => {
    if (!isOn) return
    const mine = {end, hasScreen: true, streamId}
    hosting.set(mine)
    return () => hosting.set(now => (now === mine ? null : now))
  }, [isOn, end, streamId])

  const begin = async (wished: Choice) => {
    const {title, medium} = wished
    if (medium === 'talk') return (await startSpace({title})) && close()
    // A talk goes on under this page.
    const body = t`To begin another, end this one first.`
    if (!(await mayLeaveOwn(body, t`End it and begin`))) return
    setChoice(wished)
    await start({title, media: 'video'})
  }
  if (phase === 'idle' && !hasGame) {
    const onStart = (wished: Choice) => void begin(wished)
    return <Beginning session={session} onStart={onStart} title={params?.title} onClose={close} />
  }
  const retry = () => {
    if (hasGame) void start({title: session.title ?? '', media: 'audio'})
    else if (choice) void begin(choice)
    else void resume()
  }
  return <LiveRoom isHost session={session} onDone={close} onRetry={retry} />
}
