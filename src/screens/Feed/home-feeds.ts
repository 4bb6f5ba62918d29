import type {SavedFeed} from '@/atproto/lexicon/actor'
import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/lib/constants'
import type {FeedSourceInfo} from '@/state/queries/feed-source/source'
import type {FeedDescriptor} from '@/state/queries/post-feed/types'

export const DISCOVER: FeedDescriptor = `feedgen|${DISCOVER_FEED_URI}`
export const FOLLOWING: FeedDescriptor = 'following'

export interface HomeFeed {
  feed: FeedDescriptor
  /** Of a feed that somebody runs. */
  info?: FeedSourceInfo
  config?: SavedFeed
}

/**
 * What there is to read on Home's own page: suggestions, the followed, and the feeds that the reader has
 * pinned. Videos have a room of their own.
 */
export function homeFeeds(saved: readonly SavedFeed[], infos: readonly FeedSourceInfo[]) {
  const own: HomeFeed[] = [{feed: DISCOVER}, {feed: FOLLOWING}]
  const pinned = saved.flatMap((config): HomeFeed[] => {
    const {value, pinned, type} = config
    if (!pinned || type === 'timeline' || [DISCOVER_FEED_URI, VIDEO_FEED_URI].includes(value)) {
      return []
    }
    const info = infos.find(({uri}) => uri === value)
    return info ? [{feed: info.feedDescriptor, info, config}] : []
  })
  return [...own, ...pinned]
}
