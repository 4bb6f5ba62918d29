import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import type {FeedViewPostsSlice, SliceItem} from '@/lib/feeds/api/tuner/slice'
import type {FeedTuner} from '@/lib/feeds/api/tuner/tuner'
import type {FeedAPI, FeedItem} from '@/lib/feeds/api/types'

export interface FeedParams {
  /** Mix custom feeds into the home timeline. */
  mergeFeedEnabled?: boolean
  mergeFeedSources?: string[]
  /** Whose posts an interest feed chooses from. */
  interestDids?: string[]
  /** The reader, for the own feeds. */
  requesterDid?: string
  /** Keeps what one place has read of a feed apart from the same feed elsewhere. */
  feedCacheKey?: string
}

export interface FeedPageParam {
  api: FeedAPI
  cursor: string
}

/** A page as it was fetched. */
export interface FeedPageRecord {
  api: FeedAPI
  cursor?: string
  feed: FeedItem[]
  fetchedAt: number
}

export interface FeedDisplayItem extends SliceItem {
  _reactKey: string
  uri: string
  post: PostView
  record: Post
  moderation: ModerationDecision
}

/** A post that the feed delivered, under the thread that leads to it. */
export interface FeedDisplaySlice
  extends Pick<
    FeedViewPostsSlice,
    | '_reactKey'
    | 'isIncompleteThread'
    | 'isFallbackMarker'
    | 'feedContext'
    | 'reqId'
    | 'reason'
    | 'feedPostUri'
  > {
  _isFeedPostSlice: true
  /** The thread's root first. */
  items: FeedDisplayItem[]
}

export interface FeedDisplayPage extends Omit<FeedPageRecord, 'feed'> {
  /** Remembers what was shown up to this page. */
  tuner: FeedTuner
  slices: FeedDisplaySlice[]
}
