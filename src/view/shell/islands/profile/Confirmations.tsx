/*
 * Puts up two dialogs for one profile, the report dialog and a yes-or-no prompt for blocking, and
 * leaves it to the two controls it is given when either shows. The profile first passes through
 * its shadow, and the block state read from there picks the prompt's wording, its button colour
 * and which half of the mutation queue runs. Confirming waits for that mutation, then tells the
 * outcome in a toast.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import {ReportDialog} from '@/components/moderation/report/ReportDialog'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useProfileBlockMutationQueue} from '@/state/queries/profile/block'

/**
 * The controls belong to the caller, who opens either dialog through them. Nothing in here opens
 * one.
 */
interface Props {
  profile: ProfileViewDetailed
  blockControl: DialogControl
  reportControl: DialogControl
}

/** What is asked before an account is blocked or reported. */
export function Confirmations({profile: view, blockControl, reportControl}: Props) {
  const {t} = useLingui()
  const profile = useProfileShadow(view)
  // The queue gets the shadowed profile, the same one that `blocking` is read from, so the
  // question asked and the mutation run start from one state.
  const [block, unblock] = useProfileBlockMutationQueue(profile)
  // A profile without `viewer` counts as not blocked, so the prompt then offers to block.
  const blocking = !!profile.viewer?.blocking

  // `blocking` is the value of the render that made this function. The toast after the wait
  // therefore names what was really done, even if the shadow has changed by then: started with
  // false, it runs `block()` and says "Account blocked". Failures end in the catch, which is why
  // the prompt can drop the promise with `void`.
  const confirm = async () => {
    try {
      await (blocking ? unblock() : block())
      Toast.show(blocking ? t`Account unblocked` : t`Account blocked`)
    } catch (error) {
      // A cancelled change is no failure, so it is neither logged nor shown, and no success toast
      // appears either.
      if (isCancelledError(error)) return
      logger.error('Failed to change a block from the share island', {message: error})
      Toast.showError(error)
    }
  }
  return (
    <>
      <ReportDialog
        control={reportControl}
        subject={{...profile, $type: 'app.zudi.actor.defs#profileViewDetailed'}}
      />
      <Prompt.Basic
        control={blockControl}
        title={blocking ? t`Unblock this account?` : t`Block this account?`}
        description={
          blocking
            ? t`You will see each other's posts again, and can write to each other.`
            : t`You will no longer see each other's posts, nor be able to write to each other.`
        }
        confirmButtonCta={blocking ? t`Unblock` : t`Block`}
        confirmButtonColor={blocking ? undefined : 'negative'}
        onConfirm={() => void confirm()}
      />
    </>
  )
}
