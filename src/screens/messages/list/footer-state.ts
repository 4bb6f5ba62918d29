import type {MirvakConversation} from '@/lib/messages/api/types'
import {isMirvakConvoActive} from '@/lib/messages/view'
import {isConvoActive, type NetworkConvoState} from '@/state/messages/network/state'
import type {ChatActions} from './chat-actions'

type FooterState = 'loading' | 'new-chat' | 'request' | 'standard'

type Own = {status: string; convo?: Pick<MirvakConversation, 'status'>}

/** What stands at the foot of a conversation. Once the user has accepted it, it is no request any more. */
export function getFooterState(
  convoState: NetworkConvoState | undefined,
  {items, isFetchingHistory}: Pick<ChatActions, 'items' | 'isFetchingHistory'>,
  mirvakConvo: Own | undefined,
  hasAcceptOverride: boolean,
): FooterState {
  if (!items.length) return isFetchingHistory ? 'loading' : 'new-chat'
  const isOpen = mirvakConvo
    ? isMirvakConvoActive(mirvakConvo)
    : !!convoState && isConvoActive(convoState)
  const {convo} = mirvakConvo ?? convoState ?? {}
  return isOpen && convo?.status === 'request' && !hasAcceptOverride ? 'request' : 'standard'
}
