import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import type {PostView} from '@/atproto/lexicon/feed'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'

interface Start {
  /** The address of the post to open at. */
  initialPostUri?: string
}

type UrisSource = Start & {
  type: 'uris'
  uris: readonly string[]
  /** Those that are at hand. */
  posts?: readonly PostView[]
}

/** What the full-screen feed pages through. */
export type VideoFeedSource =
  | UrisSource
  | (Start & {
      type: 'feedgen'
      /** The videos that are picked for the reader, when there is none. */
      uri?: string
      /** Where the feed was entered from. */
      sourceInterstitial?: 'explore' | 'discover' | 'none'
    })
  | (Start & {type: 'author'; did: string; filter: string})
  | (Start & {type: 'drama'; did: string; seriesName?: string})
  | (Start & {type: 'playlist'; did: string; id: string; seriesName?: string})

/** What a route was opened with, or nothing when it names no feed that there is. */
export function sourceFrom(params: object | undefined): VideoFeedSource | undefined {
  const {type, did, id, filter, uris} = (params ?? {}) as Record<string, unknown>
  const isWhole =
    type === 'feedgen' ||
    (type === 'uris' && Array.isArray(uris)) ||
    (type === 'author' && did && filter) ||
    (type === 'drama' && did) ||
    (type === 'playlist' && did && id)
  return isWhole ? (params as VideoFeedSource) : undefined
}

/** The feed behind a source; a list of posts has none. */
export function descriptorOf(source: VideoFeedSource): FeedDescriptor | undefined {
  switch (source.type) {
    case 'uris':
      return undefined
    case 'feedgen':
      return `feedgen|${source.uri || VIDEO_FEED_URI}`
    case 'author':
      return `author|${source.did}|${source.filter}`
    case 'drama':
      return `drama|${source.did}`
    case 'playlist':
      return `playlist|${source.did}|${source.id}`
  }
}

/** A list that is longer is cut to what can be swiped to in a while. */
const WHOLE = 36
const BEFORE = 12
const AFTER = 23

/** A long list of posts, cut to those around the one that it opens at. */
export function windowFeedSource(
  source: VideoFeedSource,
  initialPostUri: string | undefined,
): VideoFeedSource {
  if (source.type !== 'uris' || source.uris.length <= WHOLE) return source
  const at = Math.max(0, source.uris.indexOf(initialPostUri ?? ''))
  const uris = source.uris.slice(Math.max(0, at - BEFORE), at + AFTER + 1)
  const kept = new Set(uris)
  return {...source, uris, posts: source.posts?.filter(({uri}) => kept.has(uri))}
}
