import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {useMuteAndBlock} from '@/state/moderation/useMuteAndBlock'

interface Props {
  control: DialogControl
  profile: AnyProfileView
  /** What a failure is logged as. */
  logOf?: Parameters<typeof useMuteAndBlock>[1]
}

/** What is asked before an account is blocked, or no longer is. */
export function BlockPrompt({control, profile, logOf}: Props) {
  const {t} = useLingui()
  const {isBlocked, toggleBlock} = useMuteAndBlock(profile, logOf)
  return (
    <Prompt.Basic
      control={control}
      title={isBlocked ? t`Unblock this account?` : t`Block this account?`}
      description={
        isBlocked
          ? profile.viewer?.blockedBy
            ? t`They have blocked you, too, so you still won’t see each other’s posts.`
            : t`You will see each other’s posts again, and can write to each other.`
          : t`You will no longer see each other’s posts, nor be able to write to each other.`
      }
      confirmButtonCta={isBlocked ? t`Unblock` : t`Block`}
      confirmButtonColor={isBlocked ? undefined : 'negative'}
      onConfirm={() => void toggleBlock()}
    />
  )
}
