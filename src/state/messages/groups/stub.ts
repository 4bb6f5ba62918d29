import type {ChatProfileViewBasic} from '@/atproto/lexicon/chat'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {type ActiveNetworkConvoState, ConvoStatus} from '@/state/messages/network/state'

const nothing = () => {}
const done = async () => {}

const person = (did: string, handle = '', displayName = '', avatar?: string) =>
  ({
    $type: 'chat.zudi.actor.defs#profileViewBasic',
    did,
    handle,
    displayName,
    avatar,
    labels: [],
  }) satisfies ChatProfileViewBasic

/**
 * A group as if it were one of the network's conversations, for the views that ask about one. Whatever
 * is really said goes by the own chat.
 */
export const buildGroupChatStubConvoState = (
  id: string,
  did: string,
  {members}: Pick<MirvakConversation, 'members'>,
): ActiveNetworkConvoState => ({
  status: ConvoStatus.Ready,
  items: [],
  convo: {
    $type: 'chat.zudi.convo.defs#convoView',
    id,
    rev: '',
    members: members.map(one => person(one.did, one.handle, one.displayName, one.avatar)),
    muted: false,
    unreadCount: 0,
    status: 'accepted',
  },
  error: undefined,
  sender: person(did),
  recipients: [],
  isFetchingHistory: false,
  deleteMessage: done,
  markConvoAccepted: nothing,
  addReaction: done,
  removeReaction: done,
  sendMessage: nothing,
  fetchMessageHistory: done,
})
