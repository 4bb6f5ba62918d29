/*
 * Asks for confirmation, then removes the given verifications and reports the outcome in a toast.
 * The caller owns the control that opens the prompt and can make it with the hook passed on from
 * here.
 */
import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView, VerificationView} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {logger} from '@/logger'
import {useVerificationsRemoveMutation} from '@/state/people/queries/graph/verifications'

export {usePromptControl} from '@/components/Prompt'

interface Props {
  control: DialogControl
  profile: AnyProfileView
  verifications: VerificationView[]
  /** Before the removal: whoever asked can close a sheet of their own. */
  onConfirm?: () => void
}

export function VerificationRemovePrompt({control, profile, verifications, onConfirm}: Props) {
  const {t} = useLingui()
  const {mutateAsync: remove} = useVerificationsRemoveMutation()
  const confirm = async () => {
    // Runs before the request is sent, so whatever the caller closes here stays closed even if the
    // removal then fails.
    onConfirm?.()
    try {
      // Awaited inside the try, so that a rejection reaches the catch and the success toast waits
      // for the result.
      await remove({profile, verifications})
      Toast.show(t`Verification removed`)
    } catch (error) {
      logger.error('Failed to remove verification', {safeMessage: error})
      Toast.showError(error, t`The verification could not be removed. Please try again.`)
    }
  }
  return (
    <Prompt.Basic
      control={control}
      title={t`Remove your verification of this account?`}
      confirmButtonCta={t`Remove`}
      confirmButtonColor="negative"
      onConfirm={() => void confirm()}
    />
  )
}
