import type {OpenRoomEntry} from '@/lib/games/open-rooms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Opens whatever goes on. */
export function useOpenRoom() {
  const haptics = useHaptics()
  const navigation = useNavigationDeduped()
  return (entry: OpenRoomEntry) => {
    haptics(entry.kind === 'live' ? 'Light' : 'Medium')
    if (entry.kind === 'room') return navigation.push('SigRoom', {code: entry.room.code})
    if (entry.kind === 'table') return navigation.push('Mariass', {code: entry.table.code})
    const {id: streamId, roomId, title, broadcasterDid, startedAt, type} = entry.live
    navigation.push('LiveViewer', {streamId, roomId, title, broadcasterDid, startedAt, type})
  }
}
