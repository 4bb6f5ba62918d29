/*
 * Loads short previews of several feeds through one infinite query, whose page parameter is an
 * index into the list of feeds. Each page asks its own feed, drops what moderation or the tuners
 * reject, and is kept under one cache root. A generator over that root lets the post and profile
 * finders reach what the previews hold.
 */
import {type InfiniteData, type QueryClient, useInfiniteQuery} from '@tanstack/react-query'
import type {FeedViewPost, PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import {aggregateUserInterests} from '@/lib/feeds/api/topics'
import {FeedTuner} from '@/lib/feeds/api/tuner/tuner'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {postsIn} from '@/state/feeds/queries/cached'
import {createApi} from '@/state/feeds/queries/create-api'
import {useFeedTuners} from '@/state/feeds/queries/feed-tuners'
import {useModerationOpts} from '@/state/moderation/options'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'

const ROOT = 'feed-previews'
const LIMIT = 8

interface FeedPreview {
  uri: string
  posts: FeedViewPost[]
}

/**
 * The first posts of each of these feeds, one feed a page. A feed that fails is empty, not an error. For a
 * page that shows many feeds at once; the app has none.
 */
export function useFeedPreviews(feeds: readonly string[]) {
  const agent = useAgent()
  const moderationOpts = useModerationOpts()
  const userInterests = aggregateUserInterests(usePreferencesQuery().data)
  const feedTuners = useFeedTuners('feedgen|')

  const isWanted = ({post}: FeedViewPost) =>
    Boolean(moderationOpts) && !moderatePost(post, moderationOpts!).ui('contentList').filter
  const preview = async (feed: string): Promise<FeedPreview> => {
    const feedDesc = `feedgen|${feed}`
    const api = createApi({feedDesc, feedParams: {}, feedTuners, agent, userInterests})
    // A rejected query function would stop the paging at this feed; an empty page lets it go on to
    // the next.
    const page = await api.fetch({limit: LIMIT}).catch(() => undefined)
    // The tuner is new for each feed but shared by its items, which it gets one at a time. An item
    // stays if at least one slice comes out, and one that moderation drops never reaches the
    // tuner.
    const tuner = new FeedTuner(feedTuners)
    const posts = page?.feed.filter(item => isWanted(item) && tuner.tune([item]).length) ?? []
    return {uri: feed, posts}
  }

  return useInfiniteQuery({
    queryKey: [ROOT, feeds],
    queryFn: ({pageParam}) => preview(feeds[pageParam]),
    initialPageParam: 0,
    // With two feeds, index 0 leads to 1, and index 1 to undefined, which ends the paging.
    getNextPageParam: (_page, _pages, index) => (index + 1 < feeds.length ? index + 1 : undefined),
    enabled: feeds.length > 0 && Boolean(moderationOpts),
  })
}

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  for (const {pages} of cachedData<InfiniteData<FeedPreview>>(queryClient, ROOT)) {
    for (const {posts} of pages) yield* postsIn(posts)
  }
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(cachedPosts)
