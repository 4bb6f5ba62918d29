/*
 * Reads an account's pinned posts and milestones, and changes them through mutations. The reads
 * are cached per account, while each mutation names just the first part of a key, with no account
 * in it.
 */
import {
  celebrateMilestone,
  getPinnedPosts,
  getPublicMilestones,
  pinPost,
  reorderPinnedPosts,
  syncMilestones,
  unpinPost,
} from '@/lib/people/api/creator-profile'
import {STALE} from '@/state/queries'
import {CREATOR_QUERY_KEYS} from '@/state/queries/creator/keys'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'

const {pinnedPosts, publicMilestones, myMilestones} = CREATOR_QUERY_KEYS

/**
 * For profiles with several pinned posts and with milestones; the app's own road is `pinned-post.ts`, with
 * one. So are all of this module.
 */
export const usePinnedPostsQuery = (did: string | undefined) =>
  useCommerceQuery([pinnedPosts, did], async () => (await getPinnedPosts(did!))?.posts ?? [], {
    enabled: !!did,
    staleTime: STALE.MINUTES.ONE,
  })

/**
 * The query is off while there is no did, which is what did! relies on. An answer that is missing,
 * or has no milestones in it, becomes an empty list.
 */
export const usePublicMilestonesQuery = (did: string | undefined) =>
  useCommerceQuery(
    [publicMilestones, did],
    async () => (await getPublicMilestones(did!))?.milestones ?? [],
    {enabled: !!did, staleTime: STALE.MINUTES.FIVE},
  )

export const usePinPostMutation = () =>
  useCommerceMutation((uri: string) => pinPost(uri), [pinnedPosts])

/**
 * Takes the id of a pin, where pinning and reordering take the uris of posts.
 */
export const useUnpinPostMutation = () =>
  useCommerceMutation((id: string) => unpinPost(id), [pinnedPosts])

/**
 * The whole list of uris is handed over at once, in the order given.
 */
export const useReorderPinnedPostsMutation = () =>
  useCommerceMutation((uris: readonly string[]) => reorderPinnedPosts(uris), [pinnedPosts])

export const useCelebrateMilestoneMutation = () =>
  useCommerceMutation((id: string) => celebrateMilestone(id), [myMilestones])

export const useSyncMilestonesMutation = () =>
  useCommerceMutation(() => syncMilestones(), [myMilestones])
