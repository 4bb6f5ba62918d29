import {setting} from '@/env/settings'

export const MIRVAK_FEED_GENERATOR_DID = setting('MIRVAK_FEED_GENERATOR_DID')
export const DISCOVER_FEED_URI = setting('DISCOVER_FEED_URI')
export const VIDEO_FEED_URI = setting('VIDEO_FEED_URI')

/** The network's feeds whose place the own ones take. */
const networkFeeds = {
  discover: setting('ZUDI_DISCOVER_FEED_URI'),
  video: setting('ZUDI_VIDEO_FEED_URI'),
  staging: setting('ZUDI_STAGING_FEED_URI'),
}

export const NETWORK_DISCOVER_FEED_URI = networkFeeds.discover

const ownerOf = (uri: string) => uri.split('/')[2]
export const ZUDI_FEED_OWNER_DIDS = [
  ...new Set(Object.values(networkFeeds).filter(Boolean).map(ownerOf)),
]

export const DISCOVER_FEED_URIS = [
  DISCOVER_FEED_URI,
  networkFeeds.discover,
  networkFeeds.staging,
].filter(Boolean)
export const VIDEO_FEED_URIS = [VIDEO_FEED_URI, networkFeeds.video]

export const DISCOVER_SAVED_FEED = {type: 'feed', value: DISCOVER_FEED_URI, pinned: true}
export const VIDEO_SAVED_FEED = {type: 'feed', value: VIDEO_FEED_URI, pinned: true}
export const TIMELINE_SAVED_FEED = {type: 'timeline', value: 'following', pinned: true}

/** The feed that is read in place of a saved one: the own discover and video feeds stand in for the network's. */
export function remapRizazadFeed(uri: string): string {
  if (uri === networkFeeds.discover || uri === networkFeeds.staging) return DISCOVER_FEED_URI
  return uri === networkFeeds.video ? VIDEO_FEED_URI : uri
}
