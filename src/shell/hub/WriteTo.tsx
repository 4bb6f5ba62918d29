import {useLingui} from '@lingui/react/macro'
import {useOpenChatInFront} from '@/state/messages/useOpenChat'
import {SecondAction} from './pieces'

/** Opens the chat with whoever the page is about. */
export function WriteTo({did, label}: {did: string; label: string}) {
  const {t} = useLingui()
  const {openChat} = useOpenChatInFront(did)
  return (
    <SecondAction testID="hubWriteTo" label={label} hint={t`Opens the chat`} onPress={openChat} />
  )
}
