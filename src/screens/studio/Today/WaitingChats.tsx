import {Count} from '@/components/studio-kit/Count'
import {useWaitingChats} from '@/state/home/waiting-chats'

/** How many chats wait for an answer. Home has the way to them. */
export function WaitingChats() {
  const {total, isMore} = useWaitingChats()
  return <Count count={total} isMore={isMore} />
}
