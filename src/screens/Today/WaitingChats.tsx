import {Count} from '@/components/studio/studio-kit/Count'
import {useWaitingChats} from '@/state/shell/home-header/waiting-chats'

/** How many chats wait for an answer. Home has the way to them. */
export function WaitingChats() {
  const {total} = useWaitingChats()
  return <Count count={total} />
}
