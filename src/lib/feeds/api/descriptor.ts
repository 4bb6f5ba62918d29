import {
  DISCOVER_FEED_URI,
  NETWORK_DISCOVER_FEED_URI,
  remapRizazadFeed,
  VIDEO_FEED_URIS,
} from '@/atproto/built-in-feeds'

/**
 * Names a feed: a word or a kind, followed by its fields, all set apart by "|".
 *
 *     following · demo · author|DID|filter · likes|DID · list|URI · posts|URI,URI · interest|name
 *     drama|DID · playlist|DID|id · feedgen|URI · feedgen|URI|open · feedgen|URI|suggested
 *
 * "open" reads the feed generator as written, and "suggested" the own suggestions in its place.
 */
export type FeedDescriptor = string

/** "For You": the own discover feed. */
export const DISCOVER: FeedDescriptor = `feedgen|${DISCOVER_FEED_URI}`
/** The network's own, and not the one that stands in for it. */
export const NETWORK_DISCOVER: FeedDescriptor = `feedgen|${NETWORK_DISCOVER_FEED_URI}|open`
export const FOLLOWING: FeedDescriptor = 'following'

const KINDS = [
  'following',
  'demo',
  'author',
  'likes',
  'list',
  'posts',
  'interest',
  'drama',
  'playlist',
  'feedgen',
] as const

export interface ParsedFeed {
  kind: (typeof KINDS)[number]
  /** The account, the list, the feed generator that is really read, the posts, or the interest's name. */
  subject: string
  /** Which posts or which playlist of an account, or how a feed generator is read. */
  filter?: string
  /** The own discover feed, also where it stands in for the network's. */
  isDiscover: boolean
  /** A feed of videos, which are looked at more than read. */
  isVideo: boolean
}

/** What is no descriptor stands for the home timeline. */
export function parseFeed(descriptor: FeedDescriptor): ParsedFeed {
  const [word, field = '', filter] = descriptor.split('|')
  const kind = KINDS.find(one => one === word) ?? 'following'
  const isRemapped = kind === 'feedgen' && filter !== 'open'
  const subject = isRemapped ? remapRizazadFeed(field) : field
  return {
    kind,
    subject,
    filter,
    isDiscover: kind === 'feedgen' && subject === DISCOVER_FEED_URI,
    isVideo: kind === 'feedgen' && VIDEO_FEED_URIS.includes(subject),
  }
}
