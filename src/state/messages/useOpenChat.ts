import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {createConversation} from '@/lib/messages/api/conversations'
import {logger} from '@/logger'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import * as Toast from '@/state/shell/toasts'

/** Opens the conversation with somebody. What lies over the screen gives `leave`, which closes it first. */
export function useOpenChat(did: string, leave = (go: () => void) => go()) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const navigation = useNavigationDeduped()
  const isHere = useIsHere()
  const {isBusy, once} = useOnce()

  const open = async () => {
    try {
      const {success, data} = await createConversation({members: [did]})
      if (!success || !data?.id) throw new Error('no_conversation')
      const {id, members} = data
      queryClient.setQueryData(['mirvak-only-convo', id], {mirvakConvoId: id, members})
      if (!isHere() || !navigation.isFocused()) return
      leave(() => navigation.navigate('MessagesConversation', {conversation: id}))
    } catch (error) {
      logger.warn('A conversation about a sale did not open', {safeMessage: String(error)})
      Toast.showError(error, t`The chat could not be opened. Please try again.`)
    }
  }
  return {isBusy, openChat: () => once(open)}
}
