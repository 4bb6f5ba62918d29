import type {LiveStreamRecord} from '@/lib/api/mirvak/streaming/streams'
import {hosting} from '@/state/live/hosting'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {joinSpace} from '@/state/space/start'

type Shown = Pick<LiveStreamRecord, 'id' | 'broadcasterDid'> & Partial<LiveStreamRecord>

/** Opens the room of a live: the own one for its host, and talks over the screen that is open. */
export function useOpenLive() {
  const navigation = useNavigationDeduped()
  const {currentAccount} = useSession()
  return (stream: Shown) => {
    const {id: streamId, roomId, title, broadcasterDid, type, startedAt} = stream
    if (stream.kind === 'space' && joinSpace.isFilled()) {
      joinSpace(stream as LiveStreamRecord)
    } else if (broadcasterDid === currentAccount?.did) {
      if (hosting.get()) navigation.popTo('LiveBroadcast')
      else navigation.push('LiveBroadcast')
    } else {
      navigation.push('LiveViewer', {streamId, roomId, title, broadcasterDid, type, startedAt})
    }
  }
}
