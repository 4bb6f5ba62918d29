import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import * as Toast from '@/components/Toast'
import {useProfileFollowMutationQueue} from '@/state/queries/profile/follow'

/** A press follows somebody, or no longer does; it says so when that fails. */
export function useFollowPress(profile: AnyProfileView, logContext: string) {
  const {t} = useLingui()
  const [follow, unfollow] = useProfileFollowMutationQueue(profile, logContext)
  const isFollowing = Boolean(profile.viewer?.following)
  const press = async () => {
    try {
      await (isFollowing ? unfollow() : follow())
    } catch (error) {
      Toast.showError(error, t`That did not work. Please try again.`)
    }
  }
  return {isFollowing, press}
}
