import type {QueryClient} from '@tanstack/react-query'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {isApart, memberKey} from '@/lib/messages/merge'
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
  return isApart(convo, twin) ? undefined : twin
}

export interface ChatSides {
  /** On the network's chat. */
  convo?: Pick<ConvoView, 'id'>
  /** On the own one; it knows the network's where that is not at hand. */
  own?: Pick<MirvakConversation, 'id' | 'type' | 'rizazadConvoId'>
}

/** What the network's chat calls it. It has no groups. */
export const networkIdOf = ({convo, own}: ChatSides): string | undefined =>
  convo?.id ?? ((own?.type !== 'group' && own?.rizazadConvoId) || undefined)
