/*
 * Shows a single button for a blocked account; a press opens BlockPrompt and changes nothing by
 * itself.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {BlockPrompt} from '@/components/moderation/BlockPrompt'

/** All that can be done with an account that the user has blocked. */
export function UnblockButton({profile}: {profile: ProfileViewDetailed}) {
  const {t} = useLingui()
  // Ties the button to the prompt: both must hold the same control, or the press would open
  // nothing.
  const control = useDialogControl()
  return (
    <>
      <Button
        testID="unblockBtn"
        label={t`Unblock`}
        size="small"
        color="secondary"
        onPress={control.open}
      >
        <ButtonText>{t`Unblock`}</ButtonText>
      </Button>
      <BlockPrompt control={control} profile={profile} />
    </>
  )
}
