import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useOnce} from '@/base/useOnce'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {logger} from '@/logger'
import {useVerificationCreateMutation} from '@/state/people/queries/graph/verifications'

interface Props {
  control: DialogControl
  profile: AnyProfileView
}

/** Asks before the user vouches for an account. */
export function VerificationCreatePrompt({control, profile}: Props) {
  const {t} = useLingui()
  const {mutateAsync: verify} = useVerificationCreateMutation()
  const {once} = useOnce()
  const name = isolated(createSanitizedDisplayName(profile))
  const confirm = async () => {
    try {
      await verify({profile})
      Toast.show(t`${name} is verified`)
    } catch (error) {
      logger.error('Failed to create verification', {safeMessage: error})
      Toast.showError(error, t`The account could not be verified. Please try again.`)
    }
  }
  return (
    <Prompt.Basic
      control={control}
      title={t`Verify ${name}?`}
      description={t`You say that you know this account to be who it says it is. Everybody sees the badge, and that it comes from you.`}
      confirmButtonCta={t`Verify`}
      onConfirm={() => once(confirm)}
    />
  )
}
