import {useFollowTries} from '@/state/people/useFollowMethods'

/** A press follows somebody, or no longer does. It tells whether that was done. */
export function useFollowPress(...[profile, ...counted]: Parameters<typeof useFollowTries>) {
  const {follow, unfollow} = useFollowTries(profile, ...counted)
  const isFollowing = Boolean(profile.viewer?.following)
  return {isFollowing, press: isFollowing ? unfollow : follow}
}
