import {useIsFocused} from '@react-navigation/native'
import {useBackButton} from '@/state/shell/layers'

interface Props {
  /** Given while a reply is being written. */
  closeReply: (() => void) | undefined
  /** Given where leaving is more than going back. */
  leave: (() => void) | undefined
}

/**
 * The phone's own back button: the reply goes first, then the thread. By itself, since the thread isn't
 * drawn anew when something covers it.
 */
export function ThreadBackButton({closeReply, leave}: Props) {
  const act = closeReply ?? leave
  useBackButton(() => act?.(), useIsFocused() && Boolean(act))
  return null
}
