import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {AppealWords} from '@/components/moderation/AppealWords'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {logger} from '@/logger'
import {useAppealAccount} from '@/state/moderation/account-appeal'

/** Asks the network's moderators to look at a decision about the user's chats again. */
export function AppealDialog() {
  const {t} = useLingui()
  const reading = useReading()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Button
        testID="appealDisabledChatBtn"
        label={t`Appeal this decision`}
        variant="ghost"
        color="secondary"
        size="small"
        style={[a.mt_xs, reading.marginStart(-16)]}
        onPress={control.open}
      >
        <ButtonText>{t`Appeal this decision`}</ButtonText>
      </Button>
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Form />
      </Dialog.Outer>
    </>
  )
}

function Form() {
  const {t} = useLingui()
  const {mutateAsync: appeal} = useAppealAccount()
  return (
    <Dialog.ScrollableInner label={t`Appeal this decision`}>
      <AppealWords
        about="chats"
        title={t`Appeal this decision`}
        note={t`The moderators will read what you write.`}
        label={t`Why this decision is wrong`}
        placeholder={t`Why is this decision wrong?`}
        send={reason => appeal(reason.trim())}
        onFailed={error => {
          logger.error('Failed to appeal a chat decision', {safeMessage: error.message})
          Toast.showError(error, t`Your appeal could not be sent. Please try again.`)
        }}
      />
    </Dialog.ScrollableInner>
  )
}
