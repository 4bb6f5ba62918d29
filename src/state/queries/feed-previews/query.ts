import {type InfiniteData, type QueryClient, useInfiniteQuery} from '@tanstack/react-query'
import type {FeedViewPost, PostView, ReplyPostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {moderatePost} from '@/atproto/moderation/decide'
import {aggregateUserInterests} from '@/lib/api/feed/topics'
import {FeedTuner} from '@/lib/api/feed/tuner/tuner'
import {didOrHandleUriMatches, embedViewRecordToPostView, getEmbeddedPost} from '@/lib/records/post'
import {cachedData, registerPostFinder, registerProfileFinder} from '@/state/cache/finders'
import {useModerationOpts} from '@/state/moderation/options'
import {createApi} from '@/state/queries/post-feed/create-api'
import {useFeedTuners} from '@/state/queries/post-feed/feed-tuners'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {parseAtUri} from '@/state/queries/usePostThread/traversal'
import {useAgent} from '@/state/session'

const ROOT = 'feed-previews'
const LIMIT = 8

interface FeedPreview {
  uri: string
  posts: FeedViewPost[]
}

/** The first posts of each of these feeds, one feed a page. A feed that fails is empty, not an error. */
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
    const page = await api.fetch({limit: LIMIT}).catch(() => undefined)
    const tuner = new FeedTuner(feedTuners)
    const posts = page?.feed.filter(item => isWanted(item) && tuner.tune([item]).length) ?? []
    return {uri: feed, posts}
  }

  return useInfiniteQuery({
    queryKey: [ROOT, feeds],
    queryFn: ({pageParam}) => preview(feeds[pageParam]),
    initialPageParam: 0,
    getNextPageParam: (_page, _pages, index) => (index + 1 < feeds.length ? index + 1 : undefined),
    enabled: feeds.length > 0 && Boolean(moderationOpts),
  })
}

const isView = (view: ReplyPostView | undefined) => isType(view, 'app.zudi.feed.defs#postView')

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  for (const {pages} of cachedData<InfiniteData<FeedPreview>>(queryClient, ROOT)) {
    for (const {post, reply} of pages.flatMap(({posts}) => posts)) {
      yield post
      if (isView(reply?.parent)) yield reply.parent
      if (isView(reply?.root)) yield reply.root
    }
  }
}

export const findAllPostsInQueryData = registerPostFinder(function* (
  queryClient: QueryClient,
  uri: string,
) {
  const atUri = uri.startsWith('at://') ? parseAtUri(uri) : undefined
  if (!atUri) return
  for (const post of cachedPosts(queryClient)) {
    if (didOrHandleUriMatches(atUri, post)) yield post
    const quote = getEmbeddedPost(post.embed)
    if (quote && didOrHandleUriMatches(atUri, quote)) yield embedViewRecordToPostView(quote)
  }
})

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  for (const post of cachedPosts(queryClient)) {
    if (post.author.did === did) yield post.author
    const quote = getEmbeddedPost(post.embed)
    if (quote?.author.did === did) yield quote.author
  }
})
