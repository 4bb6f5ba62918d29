import {useLiveSession} from '@/state/live/session/useLiveSession'
import {LiveRoom} from './LiveRoom'

export function LiveBroadcastScreen() {
  const session = useLiveSession({role: 'host'})
  return <LiveRoom session={session} isHost />
}
