import {CommonActions, StackActions} from '@react-navigation/native'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {hosting} from '@/state/live/hosting'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'
import {joinSpace} from '@/state/talks/start'

type Shown = Pick<LiveStreamRecord, 'id' | 'broadcasterDid'> & Partial<LiveStreamRecord>

/** Opens the page to go live from, or the room of the live that is on. */
export function openOwnLive() {
  if (!hosting.get()?.hasScreen) return navigate('LiveBroadcast')
  // It may stand in the stack of another tab.
  const tabs = navigationRef.getRootState()?.routes ?? []
  const tab = tabs.find(({state}) => state?.routes.some(({name}) => name === 'LiveBroadcast'))
  navigationRef.dispatch({...StackActions.popTo('LiveBroadcast'), target: tab?.state?.key})
  if (tab) navigationRef.dispatch(CommonActions.navigate(tab.name))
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
