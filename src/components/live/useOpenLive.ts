import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {isHosting, setLiveMinimized} from '@/state/live/active'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {navigate} from '@/state/shell/navigation/ref'
import {joinSpace} from '@/state/talks/start'

type Shown = Pick<LiveStreamRecord, 'id' | 'broadcasterDid'> & Partial<LiveStreamRecord>

/** Opens the page to go live from, or the room of the live that is on. */
export function openOwnLive(plan?: {title: string; planId?: string}) {
  if (isHosting()) setLiveMinimized(false)
  else navigate('LiveBroadcast', plan)
}

/** Opens the room of a live: the own one for its host, and talks over the screen that is open. */
export function useOpenLive() {
  const navigation = useNavigationDeduped()
  const {currentAccount} = useSession()
  return (stream: Shown) => {
    const {id: streamId, roomId, title, broadcasterDid, type, startedAt} = stream
    if (stream.kind === 'space' && joinSpace.isFilled()) {
      joinSpace(stream as LiveStreamRecord)
    } else if (broadcasterDid === currentAccount?.did) {
      openOwnLive()
    } else {
      navigation.push('LiveViewer', {streamId, roomId, title, broadcasterDid, type, startedAt})
    }
  }
}
