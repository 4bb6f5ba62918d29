import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {useProfileFollowMutationQueue} from '@/state/people/queries/profile/follow'
import {useRequireAuth} from '@/state/session'
import * as Toast from '@/state/shell/toasts'

/** Follows somebody, or no longer does. Each tells whether that was done, and says so when not. */
export function useFollowTries(
  profile: AnyProfileView,
  logContext: string,
  position?: number,
  contextProfileDid?: string,
) {
  const {t} = useLingui()
  const [follow, unfollow] = useProfileFollowMutationQueue(
    profile,
    logContext,
    position,
    contextProfileDid,
  )
  const trying = (what: string, act: () => Promise<unknown>) => async () => {
    try {
      await act()
      return true
    } catch (error) {
      // A later press took the place of this one.
      if (isCancelledError(error)) return false
      logger.error(`useFollowMethods: failed to ${what}`, {message: String(error)})
      Toast.showError(error, t`That did not work. Please try again.`)
      return false
    }
  }
  return {follow: trying('follow', follow), unfollow: trying('unfollow', unfollow)}
}

interface Options {
  profile: AnyProfileView
  logContext: string
}

/** The same for where people may be who have not signed in: they are asked to first. */
export function useFollowMethods({profile, logContext}: Options) {
  const requireAuth = useRequireAuth()
  const {follow, unfollow} = useFollowTries(profile, logContext)
  return {
    follow: () => requireAuth(() => void follow()),
    unfollow: () => requireAuth(() => void unfollow()),
  }
}
