import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {DISCOVER, type FeedDescriptor, FOLLOWING} from '@/lib/feeds/api/descriptor'
import type {FeedSourceInfo} from '@/state/feeds/queries/source/source'

export interface HomeFeed {
  feed: FeedDescriptor
  /** Of a feed that somebody runs. */
  info?: FeedSourceInfo
  config?: SavedFeed
}

/** Whether it stands there because the reader wants it to. */
export const isPinnedHere = ({value, pinned, type}: SavedFeed) =>
  pinned && type !== 'timeline' && ![DISCOVER_FEED_URI, VIDEO_FEED_URI].includes(value)

/**
 * What there is to read on Home's own page: suggestions, the followed, and the feeds that the reader has
 * pinned. Videos have a room of their own.
 */
export function homeFeeds(saved: readonly SavedFeed[], infos: readonly FeedSourceInfo[]) {
  const own: HomeFeed[] = [{feed: DISCOVER}, {feed: FOLLOWING}]
  const pinned = saved.filter(isPinnedHere).flatMap((config): HomeFeed[] => {
    const info = infos.find(({uri}) => uri === config.value)
    return info ? [{feed: info.feedDescriptor, info, config}] : []
  })
  return [...own, ...pinned]
}
