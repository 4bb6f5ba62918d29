/*
 * Runs a live from the host's side. While the session is idle and no game is set, it asks what to
 * begin; after that it shows the room. A video choice starts the session here, while any other
 * starts a space and closes this screen if that succeeds.
 */
import {useEffect, useState} from 'react'
import {callOf} from '@/components/live/Speaker'
import {hosting} from '@/state/live/hosting'
import {useLiveSession} from '@/state/live/session/useLiveSession'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useSession} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {startSpace} from '@/state/space/start'
import type {Choice} from './BeforeStart'
import {Beginning} from './Beginning'
import {LiveRoom} from './LiveRoom'
import {useGameLive} from './useGameLive'

export function LiveBroadcastScreen({route: {params}}: ScreenProps<'LiveBroadcast'>) {
  const session = useLiveSession({role: 'host'})
  const {currentAccount} = useSession()
  const {data: own} = useProfileQuery({did: currentAccount?.did})
  const close = useGoBack()
  const {phase, start, resume, end} = session
  const hasGame = useGameLive(session, params, callOf(own))
  const [choice, setChoice] = useState<Choice>()

  const isOn = phase === 'starting' || phase === 'live'
  useEffect(() => {
    if (!isOn) return
    // A new object marks this run of the effect. The cleanup clears the entry only if it is still
    // this object, so it can't remove one set later by somebody else.
    const mine = {end}
    hosting.set(mine)
    return () => hosting.set(now => (now === mine ? null : now))
  }, [isOn, end])

  const begin = async (wished: Choice) => {
    // Remembered before anything starts, so that a retry can repeat the same wish.
    setChoice(wished)
    if (wished.medium === 'video') return start({title: wished.title, media: 'video'})
    if (await startSpace({title: wished.title})) close()
  }
  if (phase === 'idle' && !hasGame) {
    const onStart = (wished: Choice) => void begin(wished)
    return <Beginning {...{session, onStart}} title={params?.title} onClose={close} />
  }
  // A game begins again as audio under the session's title, a choice made here is repeated, and
  // with neither the session is resumed.
  const retry = () => {
    if (hasGame) void start({title: session.title ?? '', media: 'audio'})
    else if (choice) void begin(choice)
    else void resume()
  }
  return <LiveRoom isHost session={session} onDone={close} onRetry={retry} />
}
