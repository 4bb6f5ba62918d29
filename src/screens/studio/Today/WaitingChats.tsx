import {Count} from '@/components/studio-kit/Count'
import {useWaitingChats} from '@/state/home/waiting-chats'
import {useHeldBehind} from '@/state/queries/held-behind'

/** How many chats wait for an answer. Home has the way to them. */
export function WaitingChats() {
  const {total, isMore} = useWaitingChats(useHeldBehind())
  return <Count count={total} isMore={isMore} />
}
