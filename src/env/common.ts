import {application} from '@/platform/application'
import {flag, setting} from './settings'

declare const __DEV__: boolean

export const MIRVAK_API_URL = setting('MIRVAK_API_URL')
export const MIRVAK_WS_URL = setting('MIRVAK_WS_URL')
export const MIRVAK_STREAMING_API_URL = setting('MIRVAK_STREAMING_API_URL')

export const RELEASE_VERSION = setting('RELEASE_VERSION', application.version)
export const BUNDLE_IDENTIFIER = setting('BUNDLE_IDENTIFIER', 'local')

export const IS_DEV = flag('IS_DEV', __DEV__)
export const IS_TESTFLIGHT = flag('IS_TESTFLIGHT')
export const IS_INTERNAL = flag('IS_INTERNAL')
export const IS_E2E = flag('IS_E2E')
export const ENV = setting('ENV', IS_DEV ? 'development' : 'production')

export const SENTRY_DSN = setting('SENTRY_DSN')
export const METRICS_API_HOST = setting('METRICS_API_HOST')
export const GROWTHBOOK_API_HOST = setting('GROWTHBOOK_API_HOST')
export const GROWTHBOOK_CLIENT_KEY = setting('GROWTHBOOK_CLIENT_KEY')
export const GEOLOCATION_URL = setting('GEOLOCATION_URL')
export const RIZAZAD_PROXY_DID = setting('RIZAZAD_PROXY_DID')
export const MAPBOX_ACCESS_TOKEN = setting('MAPBOX_ACCESS_TOKEN')
/** The backend from which sounds are streamed. */
export const SOUND_STREAM_URL = setting('SOUND_STREAM_URL')
/** Keeps the files that videos are made of, and the finished ones. */
export const STORAGE_URL = setting('STORAGE_URL')
/** Lists the language models for phones. Without it, no phone has one. */
export const MODEL_MANIFEST_URL = setting('MODEL_MANIFEST_URL')
/** Tells where an account of the network lives. */
export const DID_DIRECTORY = setting('DID_DIRECTORY')
/** Where pictures of maps are had; it takes the token above. */
export const STATIC_MAP_URL = setting('STATIC_MAP_URL')

/** Coins and subscriptions are bought in the app store. Only a development build can do without it. */
export const IAP_ENABLED = !IS_DEV || flag('IAP_ENABLED', true)
