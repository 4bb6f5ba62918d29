import type {MirvakConversation} from '@/lib/messages/api/types'
import {isMirvakConvoActive} from '@/lib/messages/view'
import {type ConvoState, isConvoActive} from '@/state/messages/convo/state'
import type {ChatActions} from './chat-actions'

type FooterState = 'loading' | 'new-chat' | 'request' | 'standard'

type Own = {status: string; convo?: Pick<MirvakConversation, 'status'>}

/** What stands at the foot of a conversation. Once the user has accepted it, it is no request any more. */
export function getFooterState(
  convoState: ConvoState | undefined,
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
