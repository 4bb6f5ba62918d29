import {recentChats} from '@/lib/messages/merge'
import {useAgent} from '@/state/session'
import {useFirstOwnConversations, useMirvakConversationsQuery} from './own/conversations'
import {useLeftConvos} from './queries/left'
import {useListConvosQuery} from './queries/list'
import {useIsLate} from './useChats'

const MOST = 10

/**
 * With whom the user wrote last, on either chat service. Nothing is said until both have answered, or failed; but those
 * whom one has told don't wait long for the other.
 */
export function useRecentChats() {
  const agent = useAgent()
  const left = useLeftConvos()
  const network = useListConvosQuery({status: 'accepted', enabled: !!agent.did})
  const own = useMirvakConversationsQuery()
  const first = useFirstOwnConversations()
  const convos = network.data?.pages[0]?.convos.filter(({id}) => !left.includes(id))
  const ownChats = own.data ?? first
  const isPending = !(convos || network.isError) || !(ownChats || own.isError)
  const isLate = useIsLate(isPending)
  const chats = recentChats(convos ?? [], ownChats ?? []).slice(0, MOST)
  const isWaiting = isPending && !(isLate && chats.length)
  return {
    chats: isWaiting ? undefined : chats,
    /** One service doesn't answer, or not yet: there can be others. */
    isPartial: !isWaiting && !(convos && ownChats),
  }
}
