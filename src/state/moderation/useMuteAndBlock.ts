import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {useProfileStanding} from '@/state/cache/profile-shadow'
import {useProfileBlockMutationQueue} from '@/state/people/queries/profile/block'
import {useProfileMuteMutationQueue} from '@/state/people/queries/profile/mute'
import * as Toast from '@/state/shell/toasts'

type Change = 'mute' | 'unmute' | 'block' | 'unblock'

const plainly = (change: Change) => `Failed to ${change} account`

/**
 * How an account stands with the user, and what turns it over; each says how it went. Before a block
 * people are asked: `BlockPrompt` does both.
 */
export function useMuteAndBlock(held: AnyProfileView, logOf = plainly) {
  const {t} = useLingui()
  const profile = useProfileStanding(held)
  const [mute, unmute] = useProfileMuteMutationQueue(profile)
  const [block, unblock] = useProfileBlockMutationQueue(profile)
  const isMuted = !!profile.viewer?.muted
  const isBlocked = !!profile.viewer?.blocking

  const run = async (change: Change, press: () => Promise<unknown>, done: string) => {
    try {
      await press()
      Toast.show(done)
    } catch (error) {
      if (isCancelledError(error)) return
      logger.error(logOf(change), {message: error})
      Toast.showError(error)
    }
  }
  return {
    isMuted,
    isBlocked,
    toggleMute: () =>
      isMuted ? run('unmute', unmute, t`Account unmuted`) : run('mute', mute, t`Account muted`),
    toggleBlock: () =>
      isBlocked
        ? run('unblock', unblock, t`Account unblocked`)
        : run('block', block, t`Account blocked`),
  }
}
