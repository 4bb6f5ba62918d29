import {DISCOVER_FEED_URIS} from '@/atproto/built-in-feeds'
import type {Interaction} from '@/atproto/lexicon/feed'
import {parseFeed} from '@/lib/feeds/api/descriptor'

type FeedEvent = NonNullable<Interaction['event']>

/** The discover feed is told everything that a reader does with its posts. */
export const isDiscoverFeed = (feedDescriptor = '') => parseFeed(feedDescriptor).isDiscover

/** For who needs the list; `isDiscoverFeed` also knows descriptors with a third field. */
export const FEEDBACK_FEEDS = DISCOVER_FEED_URIS.map(uri => `feedgen|${uri}`)

/** All that any other generator may learn. */
export const THIRD_PARTY_ALLOWED_INTERACTIONS = new Set<FeedEvent | undefined>([
  'app.zudi.feed.defs#requestLess',
  'app.zudi.feed.defs#requestMore',
  'app.zudi.feed.defs#interactionLike',
  'app.zudi.feed.defs#interactionQuote',
  'app.zudi.feed.defs#interactionReply',
  'app.zudi.feed.defs#interactionRepost',
  'app.zudi.feed.defs#interactionSeen',
])

export type Counter = 'clickthrough' | 'engaged' | 'seen'

/** Under which figure an event is counted; the two requests are under none. */
export function counterOf(event: FeedEvent | undefined): Counter | undefined {
  const name = event?.split('#')[1] ?? ''
  if (name.startsWith('clickthrough')) return 'clickthrough'
  if (name === 'interactionSeen') return 'seen'
  return name.startsWith('interaction') ? 'engaged' : undefined
}
