import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import * as Toast from '@/components/Toast'
import {useProfileFollowMutationQueue} from '@/state/queries/profile/follow'

/** A press follows somebody, or no longer does. It tells whether that was done, and says so when not. */
export function useFollowPress(
  profile: AnyProfileView,
  ...counted: [logContext: string, position?: number, contextProfileDid?: string]
) {
  const {t} = useLingui()
  const [follow, unfollow] = useProfileFollowMutationQueue(profile, ...counted)
  const isFollowing = Boolean(profile.viewer?.following)
  const press = async () => {
    try {
      await (isFollowing ? unfollow() : follow())
      return true
    } catch (error) {
      Toast.showError(error, t`That did not work. Please try again.`)
      return false
    }
  }
  return {isFollowing, press}
}
