import {ComposeFAB} from '@/components/controls/ComposeFAB'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'

interface Props {
  isMe: boolean
  onPress: () => void
}

/** Begins a post from a profile. Where the bar has the rooms, one's own posts begin there. */
export function ProfileComposeFab({isMe, onPress}: Props) {
  const hasRooms = useRoomsBarEnabled()
  return isMe && hasRooms ? null : <ComposeFAB onPress={onPress} />
}
