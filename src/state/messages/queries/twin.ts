import type {QueryClient} from '@tanstack/react-query'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {memberKey} from '@/lib/messages/merge'
import {getOwnConversations} from '@/state/messages/own/conversations'
import {findNetworkConvo} from './network-convo'

/**
 * The own conversation that whatever is done to one of the network's is meant for, too: muting, leaving,
 * accepting. A request has none that the user writes in already.
 */
export function findTwin(
  queryClient: QueryClient,
  did: string,
  convoId: string,
): MirvakConversation | undefined {
  const convo = findNetworkConvo(queryClient, convoId)
  const key = convo && memberKey(convo.members)
  const twin = getOwnConversations(queryClient, did)?.find(
    ({type, members, rizazadConvoId}) =>
      type !== 'group' && (rizazadConvoId === convoId || memberKey(members) === key),
  )
  const isApart = convo?.status === 'request' && twin?.status !== 'request'
  return isApart ? undefined : twin
}
