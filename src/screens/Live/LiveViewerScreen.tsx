import {useIsFocused} from '@react-navigation/native'
import {useLiveSession} from '@/state/live/session/useLiveSession'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {LiveRoom} from './LiveRoom'

export function LiveViewerScreen({route}: ScreenProps<'LiveViewer'>) {
  const {streamId, roomId, broadcasterDid} = route.params
  const active = useIsFocused()
  const session = useLiveSession({
    role: 'viewer',
    streamId,
    roomId,
    hostDid: broadcasterDid,
    active,
  })
  return <LiveRoom session={session} isHost={false} />
}
