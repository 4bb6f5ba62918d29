import {useLingui} from '@lingui/react/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {createConversation} from '@/lib/messages/api/conversations'
import {logger} from '@/logger'
import {useSession} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import * as Toast from '@/state/shell/toasts'
import {keepDraft, readDraft} from './drafts'

/** Finds the conversation with somebody, or begins it. */
async function conversationWith(queryClient: QueryClient, did: string): Promise<string> {
  const {success, data} = await createConversation({members: [did]})
  if (!success || !data?.id) throw new Error('no_conversation')
  const {id, members} = data
  queryClient.setQueryData(['mirvak-only-convo', id], {mirvakConvoId: id, members})
  return id
}

function useOpening(did: string, show: (conversation: string) => void) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const isHere = useIsHere()
  const {isBusy, once} = useOnce()

  const open = async () => {
    try {
      const id = await conversationWith(queryClient, did)
      if (isHere()) show(id)
    } catch (error) {
      logger.warn('A conversation did not open', {safeMessage: String(error)})
      Toast.showError(error, t`The chat could not be opened. Please try again.`)
    }
  }
  return {isBusy, openChat: () => once(open)}
}

/** Words that nobody has typed: the next question to the same person takes their place. */
const offered = new Set<string>()
registerAccountReset('words offered in chats', () => offered.clear())

/**
 * Opens the conversation with somebody. What lies over the screen gives `leave`, which closes it first. `words` stand there,
 * to be sent or changed, unless somebody is writing something else.
 */
export function useOpenChat(did: string, leave = (go: () => void) => go(), words?: string) {
  const navigation = useNavigationDeduped()
  const isInSight = useIsHere(useIsInSight())
  const writer = useSession().currentAccount?.did ?? ''
  return useOpening(did, conversation => {
    if (!isInSight()) return
    const {text} = readDraft(writer, conversation)
    if (words && (!text || offered.has(text))) {
      offered.add(words)
      keepDraft(writer, conversation, {text: words})
    }
    leave(() => navigation.navigate('MessagesConversation', {conversation}))
  })
}

/** The same for the page of an island, which makes way for the conversation. */
export const useOpenChatInFront = (did: string) =>
  useOpening(did, conversation => openInFront('MessagesConversation', {conversation}))
