import {
  DISCOVER_FEED_URI,
  DISCOVER_SAVED_FEED,
  remapRizazadFeed,
  VIDEO_SAVED_FEED,
} from '@/atproto/built-in-feeds'
import type {SavedFeed} from '@/atproto/lexicon/actor'

const REQUIRED = [DISCOVER_SAVED_FEED, VIDEO_SAVED_FEED]

/** Everybody has these two, pinned. A missing one goes in front. */
function withRequiredFeeds(feeds: SavedFeed[]): SavedFeed[] {
  let next = feeds
  for (const required of REQUIRED) {
    const isIt = ({value}: SavedFeed) => value === required.value
    next = next.some(isIt)
      ? next.map(feed => (isIt(feed) && !feed.pinned ? {...feed, pinned: true} : feed))
      : [{...required, id: `required-${required.value}`, pinned: true}, ...next]
  }
  return next
}

/** The stored list as the app shows it: what it knows, under the own addresses, Discover first. */
export function readFeeds(stored: SavedFeed[]): SavedFeed[] {
  const known = stored.filter(({type}) => type !== 'unknown')
  const feeds = withRequiredFeeds(
    known.map(feed => ({...feed, value: remapRizazadFeed(feed.value)})),
  )
  const discover = feeds.find(({value}) => value === DISCOVER_FEED_URI)!
  return [discover, ...feeds.filter(feed => feed !== discover)]
}

/** The list to store in place of the old one. What another app put there and this one can't show stays. */
export function overwriteFeeds(stored: SavedFeed[], feeds: SavedFeed[]): SavedFeed[] {
  const ids = new Set(feeds.map(({id}) => id))
  const unseen = stored.filter(({type, id}) => type === 'unknown' && !ids.has(id))
  return [...withRequiredFeeds(feeds), ...unseen]
}
