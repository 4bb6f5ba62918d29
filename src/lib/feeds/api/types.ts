import type {FeedViewPost} from '@/atproto/lexicon/feed'

/** Why an item stands in the timeline: it was mixed in from this custom feed. */
export interface ReasonFeedSource {
  $type: 'reasonFeedSource'
  uri: string
  /** The feed's path in the app. */
  href: string
}

export interface FeedItem extends FeedViewPost {
  __source?: ReasonFeedSource
}

export interface FeedAPIResponse {
  /** Absent when the feed has nothing more. */
  cursor?: string
  feed: FeedItem[]
}

export interface FeedRequest {
  cursor?: string
  limit: number
}

/**
 * Where the posts of a feed come from. One source serves all pages of one loaded feed and may keep
 * state between them; asked without a cursor, it starts over.
 */
export interface FeedAPI {
  fetch(request: FeedRequest): Promise<FeedAPIResponse>
  /** The feed's newest item, or nothing. */
  peekLatest(): Promise<FeedItem | undefined>
}

/** How every source answers what could not be read: nothing, and nothing after it. */
export const noPosts = (): FeedAPIResponse => ({feed: []})
