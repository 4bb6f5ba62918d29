import type {Agent} from '@/atproto/agent'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import {settleWithin} from '@/platform/settle'
import {FALLBACK_MARKER_POST} from '../fallback-marker'
import {
  type FeedAPI,
  type FeedAPIResponse,
  type FeedItem,
  type FeedRequest,
  noPosts,
} from '../types'
import {FollowingFeedAPI} from './following'
import {MirvakFeedAPI} from './mirvak'

/** The place after a timeline whose discover feed could not be read. */
const ON_TO_DISCOVER = 'discover'
/** So long the posts at hand wait for those of the discover feed. */
const PATIENCE = 1500

/** The home timeline; once it has run dry, the own discover feed goes on under a marker. */
export class HomeFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private following!: FollowingFeedAPI
  private discover!: MirvakFeedAPI
  private usingDiscover = false

  constructor({agent}: {agent: Agent}) {
    this.agent = agent
    this.reset()
  }

  reset() {
    this.following = new FollowingFeedAPI({agent: this.agent})
    this.discover = new MirvakFeedAPI({agent: this.agent, feedUri: DISCOVER_FEED_URI})
    this.usingDiscover = false
  }

  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    if (!cursor) this.reset()
    if (this.usingDiscover) return this.discover.fetch({cursor, limit})
    const timeline =
      cursor === ON_TO_DISCOVER ? noPosts() : await this.following.fetch({cursor, limit})
    if (timeline.cursor) return timeline
    const loading = this.discover.fetch({limit})
    const discover = timeline.feed.length
      ? await settleWithin(PATIENCE, loading, undefined)
      : await loading
    if (!discover) return {feed: timeline.feed, cursor: ON_TO_DISCOVER}
    this.usingDiscover = true
    return {...discover, feed: [...timeline.feed, FALLBACK_MARKER_POST, ...discover.feed]}
  }

  peekLatest(): Promise<FeedItem | undefined> {
    return (this.usingDiscover ? this.discover : this.following).peekLatest()
  }
}
