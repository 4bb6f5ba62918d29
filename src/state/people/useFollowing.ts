import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {isCancelledError} from '@/lib/errors/kinds'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {logger} from '@/logger'
import {suggestedFollowsOf} from '@/state/people/queries/graph/suggested-follows'
import {useProfileFollowMutationQueue} from '@/state/people/queries/profile/follow'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent, useRequireAuth} from '@/state/session'
import * as Toast from '@/state/shell/toasts'

interface Options {
  profile: ProfileViewDetailed
  moderation: ModerationDecision
  /** Once the network has taken note. */
  onFollow?: () => void
  onUnfollow?: () => void
}

/** Follows the account of a profile, or no longer does, and says so by name. */
export function useFollowing({profile, moderation, onFollow, onUnfollow}: Options) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const requireAuth = useRequireAuth()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [follow, unfollow] = useProfileFollowMutationQueue(profile, 'ProfileHeader')
  const name = isolated(createSanitizedDisplayName(profile, true, moderation.ui('displayName')))
  const press = (act: () => Promise<unknown>, done: () => void, failure: string) => () => {
    haptic()
    requireAuth(async () => {
      try {
        await act()
        done()
      } catch (error) {
        if (isCancelledError(error)) return
        logger.error(failure, {message: String(error)})
        Toast.showError(error)
      }
    })
  }
  return {
    follow: press(
      () => {
        // Whom one may like as well is there with the answer, and drawn with it.
        void queryClient.prefetchQuery(suggestedFollowsOf(agent, profile.did))
        return follow()
      },
      () => {
        onFollow?.()
        Toast.show(t`You now follow ${name}`)
      },
      'Failed to follow',
    ),
    unfollow: press(
      unfollow,
      () => {
        onUnfollow?.()
        Toast.show(t`You no longer follow ${name}`)
      },
      'Failed to unfollow',
    ),
  }
}
