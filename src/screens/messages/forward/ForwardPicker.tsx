import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import type {MessageView} from '@/atproto/lexicon/chat'
import * as Dialog from '@/components/Dialog'
import {SearchablePeopleList} from '@/components/people/SearchablePeopleList'
import * as Toast from '@/components/Toast'
import {kindOf} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {forwardTo} from '@/state/messages/forward'

interface Props {
  visible: boolean
  message?: MessageView
  onDismiss: () => void
}

/** Whom to send a message on to. */
export const ForwardPicker = ({visible, message, onDismiss}: Props) =>
  visible && message ? <Picker message={message} onDismiss={onDismiss} /> : null

function Picker({message, onDismiss}: Required<Omit<Props, 'visible'>>) {
  const {t} = useLingui()
  const control = Dialog.useDialogControl()
  useEffect(() => control.open(), [control, message])
  // The sheet's end takes this view away: what was picked goes on without it.
  const isPicked = useRef(false)
  const forward = async (did: string) => {
    try {
      await forwardTo(did, message)
      Toast.show(t`The message was forwarded`, {type: 'success'})
    } catch (error) {
      logger.error('Forward message failed', {safeMessage: String(error)})
      const isRefused = kindOf(error) === 'refused'
      const reason = t`This could not be forwarded. Only people on Mirvak can get forwarded messages.`
      Toast.showError(error, isRefused ? reason : undefined)
    }
  }
  const pick = (did: string) => {
    if (isPicked.current) return
    isPicked.current = true
    control.close(() => void forward(did))
  }
  return (
    <Dialog.Outer
      control={control}
      testID="forwardPicker"
      nativeOptions={{bottomInset: 0}}
      onClose={onDismiss}
    >
      <SearchablePeopleList title={t`Forward to`} showRecentConvos onSelectChat={pick} />
    </Dialog.Outer>
  )
}
