import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ActivitySubscription} from '@/atproto/lexicon/notification'

export const parseActivitySubscription = (
  subscription: ActivitySubscription | undefined,
): ActivitySubscription => ({
  post: subscription?.post ?? false,
  reply: subscription?.reply ?? false,
})

type Asked = Pick<ProfileViewDetailed, 'associated' | 'viewer'>

/** Who follows an account can hear of its posts, as far as it allows that. */
export function canSubscribeTo({associated, viewer}: Asked): boolean {
  if (!viewer?.following || viewer.blocking || viewer.blockedBy) return false
  switch (associated?.activitySubscription?.allowSubscriptions) {
    case 'none':
      return false
    case 'mutuals':
      return !!viewer.followedBy
    default:
      return true
  }
}
