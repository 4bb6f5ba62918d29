import {useIsFocused} from '@react-navigation/native'
import {useBackButton} from '@/state/shell/layers'

interface Options {
  /** Given while a reply is being written. */
  closeReply: (() => void) | undefined
  /** Given where leaving is more than going back. */
  leave: (() => void) | undefined
}

/** The phone's own back button: the reply goes first, then the thread. */
export function useThreadBackButton({closeReply, leave}: Options) {
  const act = closeReply ?? leave
  useBackButton(() => act?.(), useIsFocused() && Boolean(act))
}
