import {DISCOVER_FEED_URI, TIMELINE_SAVED_FEED, VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {nextTid} from '@/atproto/ids/tid'
import type {SavedFeed} from '@/atproto/lexicon/actor'

export const isTimeline = ({type}: SavedFeed) => type === 'timeline'
export const isPinnedTimeline = (feed: SavedFeed) => isTimeline(feed) && feed.pinned

/** The first feed stands first for everybody, and the videos have a room of their own. */
const hasFixedPlace = ({value}: SavedFeed) => [DISCOVER_FEED_URI, VIDEO_FEED_URI].includes(value)

export const sectionsOf = (feeds: SavedFeed[]) => ({
  pinned: feeds.filter(({pinned}) => pinned),
  unpinned: feeds.filter(({pinned}) => !pinned),
})

export const withTimeline = (feeds: SavedFeed[]): SavedFeed[] => [
  ...feeds,
  {...TIMELINE_SAVED_FEED, id: nextTid()},
]

export const without = (feeds: SavedFeed[], feed: SavedFeed) =>
  feeds.filter(({id}) => id !== feed.id)

/** The feed goes to the end of its new section. */
export const togglePinned = (feeds: SavedFeed[], feed: SavedFeed): SavedFeed[] => [
  ...without(feeds, feed),
  {...feed, pinned: !feed.pinned},
]

/** With whom the feed would change places, upwards (-1) or downwards (1) in its own section. */
export function neighbourOf(feeds: SavedFeed[], feed: SavedFeed, step: -1 | 1) {
  const section = feeds.filter(one => one.pinned === feed.pinned && !hasFixedPlace(one))
  const at = section.findIndex(({id}) => id === feed.id)
  return at < 0 ? undefined : section[at + step]
}

export function move(feeds: SavedFeed[], feed: SavedFeed, step: -1 | 1): SavedFeed[] {
  const other = neighbourOf(feeds, feed, step)
  if (!other) return feeds
  return feeds.map(one => (one.id === feed.id ? other : one.id === other.id ? feed : one))
}

/**
 * Whether two lists show the same, section by section. Ids don't count: a record that was put back has a new one.
 */
export const isSame = (a: SavedFeed[], b: SavedFeed[]) => orderOf(a) === orderOf(b)

function orderOf(feeds: SavedFeed[]) {
  const {pinned, unpinned} = sectionsOf(feeds)
  return JSON.stringify([pinned, unpinned].map(section => section.map(({value}) => value)))
}
