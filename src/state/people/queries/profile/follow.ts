import {type InfiniteData, type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView, ProfileView} from '@/atproto/lexicon/actor'
import {createSoon} from '@/base/soon'
import {toClout} from '@/lib/numbers/clout'
import {useAnalytics} from '@/state/analytics/analytics'
import {currentProfile, updateProfileShadow} from '@/state/cache/profile-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle, whileSignedIn} from '@/state/cache/toggle'
import {ProgressGuideAction, useProgressGuideControls} from '@/state/feeds/progress-guide'
import {outdateFollowing} from '@/state/feeds/queries/keys'
import {type FollowsPage, RQKEY as followsKey} from '@/state/people/queries/graph/follows'
import * as history from '@/state/people/queries/my-accounts/action-history'
import {endSubscription} from '@/state/people/useSaveSubscription'
import {useAgent} from '@/state/session'
import {patchFollowed} from '@/state/stories/queries/followed'
import {findProfileQueryData, RQKEY as profileKey} from './query'

type Press = () => Promise<string | undefined>

/** Writes the follow of an account, and gives the address of its record. */
export function useProfileFollowMutation(
  logContext: string,
  profile: AnyProfileView,
  position?: number,
  contextProfileDid?: string,
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const {captureAction} = useProgressGuideControls()
  return async ({did}: {did: string}) => {
    const own = agent.did ? findProfileQueryData(queryClient, agent.did) : undefined
    captureAction(ProgressGuideAction.Follow)
    metric('profile:follow', {
      logContext,
      didBecomeMutual: profile.viewer && Boolean(profile.viewer.followedBy),
      followeeClout: 'followersCount' in profile ? toClout(profile.followersCount) : undefined,
      followeeDid: did,
      followerClout: toClout(own?.followersCount),
      position,
      contextProfileDid,
    })
    return (await agent.follow(did)).uri
  }
}

export function useProfileUnfollowMutation(logContext: string) {
  const agent = useAgent()
  const {metric} = useAnalytics()
  return async ({followUri}: {did: string; followUri: string}) => {
    metric('profile:unfollow', {logContext})
    await agent.deleteFollow(followUri)
  }
}

/**
 * `[follow, unfollow]` of one account. Each gives the address of the follow record, or nothing. One that
 * a later press made needless rejects with an "AbortError".
 */
export function useProfileFollowMutationQueue(
  profile: AnyProfileView,
  logContext: string,
  position?: number,
  contextProfileDid?: string,
): [follow: Press, unfollow: Press] {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const follow = useProfileFollowMutation(logContext, profile, position, contextProfileDid)
  const unfollow = useProfileUnfollowMutation(logContext)
  const {did} = profile

  const press = (isOn: boolean) => {
    const isCurrent = whileSignedIn()
    const initialState = confirmed(currentProfile(profile).viewer?.following)
    updateProfileShadow(queryClient, did, {followingUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`follow ${did}`, isOn, {
      initialState,
      async runMutation(followUri, wanted) {
        if (wanted) {
          const uri = await follow({did})
          if (isCurrent()) history.follow([did])
          return uri
        }
        if (followUri) {
          await unfollow({did, followUri})
          if (isCurrent()) history.unfollow([did])
          const {post, reply} = currentProfile(profile).viewer?.activitySubscription ?? {}
          if (post || reply) await endSubscription(agent, queryClient, did).catch(() => {})
        }
        return undefined
      },
      onSuccess(followingUri) {
        noteOwnFollow(queryClient, agent.did, profile, followingUri)
        // The service makes suggestions of it, for the next time that somebody asks.
        if (followingUri) {
          agent.call('app.zudi.graph.getSuggestedFollowsByActor', {actor: did}).catch(() => {})
        }
      },
    })
  }
  return [() => press(true), () => press(false)]
}

/** The network's service needs a moment to count. */
const LAG = 1000

/** One's own page tells how many one follows. */
export const countFollowsAnew = createSoon(
  (queryClient: QueryClient, ownDid: string) =>
    queryClient.invalidateQueries({queryKey: profileKey(ownDid)}),
  LAG,
)

/** Everything that shows the account learns of a follow that was written, or, without its address, taken back. */
export function noteOwnFollow(
  queryClient: QueryClient,
  ownDid: string | undefined,
  profile: AnyProfileView,
  followingUri: string | undefined,
) {
  const {did} = profile
  updateProfileShadow(queryClient, did, {followingUri})
  void outdateFollowing(queryClient)
  if (!ownDid) return
  countFollowsAnew(queryClient, ownDid)
  patchOwnFollows(queryClient, ownDid, profile, Boolean(followingUri))
  patchFollowed(queryClient, ownDid, did, Boolean(followingUri))
}

/** The list of whom the account follows shows the change before the network's service knows of it. */
function patchOwnFollows(
  queryClient: QueryClient,
  ownDid: string,
  profile: AnyProfileView,
  isFollowed: boolean,
) {
  queryClient.setQueryData<InfiniteData<FollowsPage>>(followsKey(ownDid), data => {
    const [first, ...others] = data?.pages ?? []
    if (!data || !first) return data
    const isIt = ({did}: ProfileView) => did === profile.did
    if (!isFollowed) {
      const without = (page: FollowsPage) => ({
        ...page,
        follows: page.follows.filter(other => !isIt(other)),
      })
      return {...data, pages: data.pages.map(without)}
    }
    if (first.follows.some(isIt)) return data
    const follows = [profile as ProfileView, ...first.follows]
    return {...data, pages: [{...first, follows}, ...others]}
  })
}
