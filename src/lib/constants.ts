import {setting} from '@/env/settings'
import {roundTo} from './numbers/write'

export const ZUDI_SERVICE = setting('ZUDI_SERVICE')
export const MIRVAK_SERVICE = setting('MIRVAK_SERVICE')
export const MIRVAK_APPVIEW_SERVICE = setting('MIRVAK_APPVIEW_SERVICE')
export const PUBLIC_APPVIEW = setting('PUBLIC_APPVIEW')
export const DEV_ENV_APPVIEW = setting('DEV_ENV_APPVIEW')
export const VIDEO_SERVICE = setting('VIDEO_SERVICE')

export const PUBLIC_APPVIEW_DID = setting('PUBLIC_APPVIEW_DID')
export const PUBLIC_STAGING_APPVIEW_DID = setting('PUBLIC_STAGING_APPVIEW_DID')
export const VIDEO_SERVICE_DID = setting('VIDEO_SERVICE_DID')
export const MIRVAK_LABELER_DID = setting('MIRVAK_LABELER_DID')
export const MIRVAK_FEED_GENERATOR_DID = setting('MIRVAK_FEED_GENERATOR_DID')

/** What follows the name in the handles of own accounts, dot included. */
export const HANDLE_SUFFIX = setting('HANDLE_SUFFIX')

/** The own web site, which also shows the stores. */
export const WEB_HOST = setting('WEB_HOST')
/** Where sellers point the names of their own that are to lead to their web store. */
export const SHOP_PAGES_HOST = setting('SHOP_PAGES_HOST') || WEB_HOST

/** Where people write to when they need help. */
export const SUPPORT_EMAIL = setting('SUPPORT_EMAIL')

/** The network's public web client, its link shortener, and what draws the pictures of shared links. */
export const ZUDI_APP_URL = setting('ZUDI_APP_URL')
export const ZUDI_SHORT_LINK_URL = setting('ZUDI_SHORT_LINK_URL')
export const ZUDI_CARD_URL = setting('ZUDI_CARD_URL')

/** The proxy for outside links; none when empty. */
export const LINK_PROXY_URL = setting('LINK_PROXY_URL')

/** Sends a call through the person's data server to the service behind the DID. */
const proxyTo = (service: string) => ({'atproto-proxy': service})

export const DM_SERVICE_HEADERS = proxyTo(setting('DM_SERVICE'))
export const RIZAZAD_NOTIF_SERVICE_HEADERS = proxyTo(`${PUBLIC_APPVIEW_DID}#zudi_notif`)
export const RIZAZAD_MOD_SERVICE_HEADERS = proxyTo(setting('MOD_SERVICE'))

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

export const VIDEO_FEED_URIS = [VIDEO_FEED_URI, networkFeeds.video]

export const DISCOVER_SAVED_FEED = {type: 'feed', value: DISCOVER_FEED_URI, pinned: true}
export const VIDEO_SAVED_FEED = {type: 'feed', value: VIDEO_FEED_URI, pinned: true}
export const TIMELINE_SAVED_FEED = {type: 'timeline', value: 'following', pinned: true}

/** The feed that is read in place of a saved one: the own discover and video feeds stand in for the network's. */
export function remapRizazadFeed(uri: string): string {
  if (uri === networkFeeds.discover || uri === networkFeeds.staging) return DISCOVER_FEED_URI
  return uri === networkFeeds.video ? VIDEO_FEED_URI : uri
}

/** Accounts that see the discover feed's debug data as in an internal build: DIDs set apart by commas. */
export const DISCOVER_DEBUG_DIDS: Record<string, boolean> = Object.fromEntries(
  setting('DISCOVER_DEBUG_DIDS')
    .split(',')
    .filter(Boolean)
    .map(did => [did.trim(), true]),
)

const TEST_HANDLE_SUFFIX = setting('TEST_HANDLE_SUFFIX')

/** Accounts of the network's test service, which has moderators of its own. */
export const IS_TEST_USER = (handle = '') =>
  TEST_HANDLE_SUFFIX !== '' && handle.toLowerCase().endsWith(TEST_HANDLE_SUFFIX)

export const MAX_GRAPHEME_LENGTH = 300
export const MAX_POST_LINES = 25
export const MAX_ALT_TEXT = 2000
export const POST_IMG_MAX = {width: 2000, height: 2000, size: 1_000_000}
export const VIDEO_MAX_DURATION_MS = 3 * 60 * 1000
export const VIDEO_MAX_SIZE = 100_000_000
export const SUPPORTED_MIME_TYPES = [
  'video/mp4',
  'video/mpeg',
  'video/webm',
  'video/quicktime',
  'image/gif',
]
export const STARTER_PACK_MAX_SIZE = 150
export const EMOJI_REACTION_LIMIT = 5
export const CARD_ASPECT_RATIO = 1200 / 630

export const createHitslop = (size: number) => ({
  top: size,
  left: size,
  bottom: size,
  right: size,
})
export const HITSLOP_10 = createHitslop(10)
export const HITSLOP_20 = createHitslop(20)
export const HITSLOP_30 = createHitslop(30)

export const urls = {
  website: {
    blog: {
      domainHandles: `https://${WEB_HOST}/blog/domain-handles`,
      findFriendsAnnouncement: `https://${WEB_HOST}/blog/find-friends`,
      searchTipsAndTricks: `https://${WEB_HOST}/blog/search-tips`,
      verification: `https://${WEB_HOST}/blog/verification`,
    },
  },
}

const LINK_META_URL = setting('LINK_META_URL')

/** The link-metadata service, ready for the URL-encoded address of a page. One serves every account. */
export const LINK_META_PROXY = (_serviceUrl: string) => `${LINK_META_URL}?url=`

/** The part of a list price that the platform keeps. */
const SELLER_FEE = Number(setting('SELLER_FEE'))

/** What buyers pay so that the seller gets `take`. A take in whole cents survives the way there and back. */
export const deriveListPrice = (take: number) => roundTo(take / (1 - SELLER_FEE))
export const deriveSellerTake = (listPrice: number) => roundTo(listPrice * (1 - SELLER_FEE))
