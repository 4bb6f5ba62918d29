import {useLingui} from '@lingui/react/macro'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {ConversationChange} from '@/lib/messages/api/conversations'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {useMuteConvo} from '@/state/messages/queries/mute'
import {useOwnConversations} from '@/state/messages/queries/own'
import {useMarkConvoRead} from '@/state/messages/queries/read'
import {networkIdOf} from '@/state/messages/queries/twin'
import * as Toast from '@/state/shell/toasts'

/** What a row and its menu do with a conversation, on every service that has it. */
export function useChatOperations({convo, own}: {convo?: ConvoView; own?: MirvakConversation}) {
  const {t} = useLingui()
  const ownConversations = useOwnConversations()
  const markConvoRead = useMarkConvoRead()
  const failed = (error: unknown) => Toast.showError(error, t`That did not work. Please try again.`)
  const tell = (isMuted: boolean) =>
    Toast.show(isMuted ? t`The chat is muted` : t`The chat is not muted any more`, {
      type: 'success',
    })
  const networkId = networkIdOf({convo, own})
  const muting = useMuteConvo(networkId, {own: convo ? undefined : own})
  const change = (to: ConversationChange) => {
    if (own) ownConversations.change(own.id, to).catch(failed)
  }
  return {
    isMuted: !!(convo?.muted || own?.isMuted),
    change,
    mute(isMuted: boolean) {
      const muted = networkId
        ? muting.mutateAsync({mute: isMuted})
        : own && ownConversations.change(own.id, {isMuted})
      muted?.then(() => tell(isMuted), failed)
    },
    markRead() {
      if (convo) void markConvoRead(convo.id)
      if (own) ownConversations.markRead(own.id).catch(failed)
    },
  }
}
