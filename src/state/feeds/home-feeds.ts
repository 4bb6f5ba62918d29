import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {DISCOVER, type FeedDescriptor, FOLLOWING} from '@/lib/feeds/api/descriptor'
import {isTimeline} from '@/lib/feeds/saved-feeds'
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
 * What there is to read on Home's own page: suggestions, and what the reader has pinned, in the reader's
 * order. Videos have a room of their own.
 */
export function homeFeeds(saved: readonly SavedFeed[], infos: readonly FeedSourceInfo[]) {
  const pinned = saved.flatMap((config): HomeFeed[] => {
    if (isTimeline(config)) return config.pinned ? [{feed: FOLLOWING}] : []
    const info = isPinnedHere(config) && infos.find(({uri}) => uri === config.value)
    return info ? [{feed: info.feedDescriptor, info, config}] : []
  })
  return [{feed: DISCOVER}, ...pinned]
}
