import {createHash} from 'node:crypto'
import {formatCid} from '@/atproto/ids/cid'
import type {Addresses} from './world'

/** Names that the app and the services must agree on. A real deployment has its own. */
export const OWN_DOMAIN = 'mirvak.test'
export const NETWORK_DOMAIN = 'zudi.test'
export const PHONE_EMAIL_DOMAIN = `phone.${OWN_DOMAIN}`

/** The same DID for the same name at every start, so that saved sessions and links stay good. */
export function didOf(name: string) {
  const hash = createHash('sha256').update(`person ${name}`).digest()
  return `did:plc:${formatCid(hash).slice(1, 25)}`
}

export const LABELER_DID = didOf('mirvak-labeler')
/** The network's own moderators. */
export const NETWORK_LABELER_DID = `did:web:moderation.${NETWORK_DOMAIN}`
export const FEED_GENERATOR_DID = didOf('mirvak-feeds')
/** Whose word for who somebody is counts. */
export const VERIFIERS = [LABELER_DID, didOf('salma')]
/** Runs the feeds that the network suggests. */
export const GOOD_FEEDS_DID = didOf('good-feeds')
export const VIDEO_SERVICE_DID = 'did:web:video.zudi.test'
export const PUBLIC_APPVIEW_DID = 'did:web:api.zudi.test'
export const CHAT_DID = `did:web:chat.${NETWORK_DOMAIN}`
/** The service behind all feeds that can be subscribed to. */
export const FEED_SERVICE_DID = `did:web:feeds.${OWN_DOMAIN}`

const feedOf = (did: string, name: string) => `at://${did}/app.zudi.feed.generator/${name}`
export const DISCOVER_FEED = feedOf(FEED_GENERATOR_DID, 'discover')
export const VIDEO_FEED = feedOf(FEED_GENERATOR_DID, 'video')
export const HANDS_FEED = feedOf(GOOD_FEEDS_DID, 'hands')

/** Opens the pictures of maps. */
export const MAP_TOKEN = 'sandbox-maps'

/** For the page in the browser alone: the phone's own card sheet would ask the real processor with it. */
const CARD_KEY = 'pk_sandbox'

/** The build settings of an app that talks to these addresses. */
export function settingsFor(at: Addresses): Record<string, string> {
  return {
    MIRVAK_API_URL: at.backend,
    MIRVAK_STREAMING_API_URL: at.backend,
    MIRVAK_WS_URL: `${at.backend.replace('http', 'ws')}/ws`,
    MIRVAK_SERVICE: at.pds,
    MIRVAK_APPVIEW_SERVICE: at.appView,
    ZUDI_SERVICE: at.network,
    PUBLIC_APPVIEW: at.publicAppView,
    // It has no page and no picture: the app takes every address of this host for a short link.
    ZUDI_SHORT_LINK_URL: at.publicAppView,
    ZUDI_CARD_URL: `${at.backend}/share-card`,
    DEV_ENV_APPVIEW: at.publicAppView,
    VIDEO_SERVICE: at.backend,
    SOUND_STREAM_URL: at.backend,
    STORAGE_URL: at.backend,
    DID_DIRECTORY: `${at.backend}/did`,
    DISTRIBUTION_API_URL: `${at.backend}/distribution`,
    STORE_PAGES_URL: `${at.backend}/shop-pages/`,
    IMAGE_CDN: `${at.backend}/img`,
    VIDEO_CDN: `${at.backend}/video`,
    LINK_META_URL: `${at.backend}/link-meta`,
    GIF_PROXY: `${at.backend}/gif`,
    GIF_SEARCH_URL: `${at.backend}/gif-search`,
    METRICS_API_HOST: at.backend,
    GROWTHBOOK_API_HOST: at.backend,
    GROWTHBOOK_CLIENT_KEY: '',
    GEOLOCATION_URL: at.backend,
    GEOCODER_URL: `${at.backend}/geocoder`,
    MAP_URL: `${at.backend}/map`,
    STATIC_MAP_URL: `${at.backend}/static-maps`,
    MAPBOX_ACCESS_TOKEN: MAP_TOKEN,
    APP_STORE_URL: `${at.backend}/app-store`,
    CARD_PROCESSOR_URL: `${at.backend}/card-processor`,
    CARD_PUBLISHABLE_KEY: CARD_KEY,
    MODEL_MANIFEST_URL: `${at.backend}/models/manifest.json`,
    KWS_URL: `${at.backend}/age-check`,
    HANDLE_SUFFIX: `.${OWN_DOMAIN}`,
    PHONE_EMAIL_DOMAIN,
    MIRVAK_LABELER_DID: LABELER_DID,
    MIRVAK_FEED_GENERATOR_DID: FEED_GENERATOR_DID,
    VIDEO_SERVICE_DID,
    PUBLIC_APPVIEW_DID,
    RIZAZAD_PROXY_DID: PUBLIC_APPVIEW_DID,
    DISCOVER_FEED_URI: DISCOVER_FEED,
    VIDEO_FEED_URI: VIDEO_FEED,
  }
}
