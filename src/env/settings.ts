import defaults from './defaults.json'

/**
 * The settings of a build. Each has the name of its constant and is looked up in this order: what the
 * page that serves the app hands over, the build's own `EXPO_PUBLIC_` variable, the local sandbox.
 * The bundler replaces only variables that are written out, so each stands on a line of its own.
 */
declare global {
  var __MIRVAK_SETTINGS__: Record<string, string | boolean | undefined> | undefined
}

const build: Record<string, string | undefined> = {
  APP_STORE_URL: process.env.EXPO_PUBLIC_APP_STORE_URL,
  APPLICATION_ID: process.env.EXPO_PUBLIC_APPLICATION_ID,
  BUNDLE_IDENTIFIER: process.env.EXPO_PUBLIC_BUNDLE_IDENTIFIER,
  CARD_MERCHANT_ID: process.env.EXPO_PUBLIC_CARD_MERCHANT_ID,
  CARD_PROCESSOR_URL: process.env.EXPO_PUBLIC_CARD_PROCESSOR_URL,
  CARD_PUBLISHABLE_KEY: process.env.EXPO_PUBLIC_CARD_PUBLISHABLE_KEY,
  DEV_ENV_APPVIEW: process.env.EXPO_PUBLIC_DEV_ENV_APPVIEW,
  DID_DIRECTORY: process.env.EXPO_PUBLIC_DID_DIRECTORY,
  DISCOVER_DEBUG_DIDS: process.env.EXPO_PUBLIC_DISCOVER_DEBUG_DIDS,
  DISCOVER_FEED_URI: process.env.EXPO_PUBLIC_DISCOVER_FEED_URI,
  DM_SERVICE: process.env.EXPO_PUBLIC_DM_SERVICE,
  DISTRIBUTION_API_URL: process.env.EXPO_PUBLIC_DISTRIBUTION_API_URL,
  DRELLIN_AVAILABLE: process.env.EXPO_PUBLIC_DRELLIN_AVAILABLE,
  ENV: process.env.EXPO_PUBLIC_ENV,
  GIF_PROXY: process.env.EXPO_PUBLIC_GIF_PROXY,
  GIF_SEARCH_URL: process.env.EXPO_PUBLIC_GIF_SEARCH_URL,
  GEOCODER_URL: process.env.EXPO_PUBLIC_GEOCODER_URL,
  GEOLOCATION_URL: process.env.EXPO_PUBLIC_GEOLOCATION_URL,
  GROWTHBOOK_API_HOST: process.env.EXPO_PUBLIC_GROWTHBOOK_API_HOST,
  GROWTHBOOK_CLIENT_KEY: process.env.EXPO_PUBLIC_GROWTHBOOK_CLIENT_KEY,
  HANDLE_SUFFIX: process.env.EXPO_PUBLIC_HANDLE_SUFFIX,
  IMAGE_CDN: process.env.EXPO_PUBLIC_IMAGE_CDN,
  IAP_ENABLED: process.env.EXPO_PUBLIC_IAP_ENABLED,
  IS_DEV: process.env.EXPO_PUBLIC_IS_DEV,
  IS_E2E: process.env.EXPO_PUBLIC_IS_E2E,
  IS_INTERNAL: process.env.EXPO_PUBLIC_IS_INTERNAL,
  IS_TESTFLIGHT: process.env.EXPO_PUBLIC_IS_TESTFLIGHT,
  KWS_URL: process.env.EXPO_PUBLIC_KWS_URL,
  LINK_META_URL: process.env.EXPO_PUBLIC_LINK_META_URL,
  LINK_PROXY_URL: process.env.EXPO_PUBLIC_LINK_PROXY_URL,
  MAPBOX_ACCESS_TOKEN: process.env.EXPO_PUBLIC_MAPBOX_ACCESS_TOKEN,
  MAP_URL: process.env.EXPO_PUBLIC_MAP_URL,
  METRICS_API_HOST: process.env.EXPO_PUBLIC_METRICS_API_HOST,
  MIRVAK_API_URL: process.env.EXPO_PUBLIC_MIRVAK_API_URL,
  MIRVAK_APPVIEW_SERVICE: process.env.EXPO_PUBLIC_MIRVAK_APPVIEW_SERVICE,
  MIRVAK_FEED_GENERATOR_DID: process.env.EXPO_PUBLIC_MIRVAK_FEED_GENERATOR_DID,
  MIRVAK_LABELER_DID: process.env.EXPO_PUBLIC_MIRVAK_LABELER_DID,
  MIRVAK_SERVICE: process.env.EXPO_PUBLIC_MIRVAK_SERVICE,
  MIRVAK_STREAMING_API_URL: process.env.EXPO_PUBLIC_MIRVAK_STREAMING_API_URL,
  MIRVAK_WS_URL: process.env.EXPO_PUBLIC_MIRVAK_WS_URL,
  MODEL_MANIFEST_URL: process.env.EXPO_PUBLIC_MODEL_MANIFEST_URL,
  ASSISTANT_MODEL_FAST: process.env.EXPO_PUBLIC_ASSISTANT_MODEL_FAST,
  ASSISTANT_MODEL_BALANCED: process.env.EXPO_PUBLIC_ASSISTANT_MODEL_BALANCED,
  MOD_SERVICE: process.env.EXPO_PUBLIC_MOD_SERVICE,
  OTHER_GAMES: process.env.EXPO_PUBLIC_OTHER_GAMES,
  PHONE_EMAIL_DOMAIN: process.env.EXPO_PUBLIC_PHONE_EMAIL_DOMAIN,
  PUBLIC_APPVIEW: process.env.EXPO_PUBLIC_PUBLIC_APPVIEW,
  PUBLIC_APPVIEW_DID: process.env.EXPO_PUBLIC_PUBLIC_APPVIEW_DID,
  PUBLIC_STAGING_APPVIEW_DID: process.env.EXPO_PUBLIC_PUBLIC_STAGING_APPVIEW_DID,
  PURSE_MOCK: process.env.EXPO_PUBLIC_PURSE_MOCK,
  RELEASE_VERSION: process.env.EXPO_PUBLIC_RELEASE_VERSION,
  RIZAZAD_PROXY_DID: process.env.EXPO_PUBLIC_RIZAZAD_PROXY_DID,
  SELLER_FEE: process.env.EXPO_PUBLIC_SELLER_FEE,
  SENTRY_DSN: process.env.EXPO_PUBLIC_SENTRY_DSN,
  SHOP_PAGES_HOST: process.env.EXPO_PUBLIC_SHOP_PAGES_HOST,
  SOUND_STREAM_URL: process.env.EXPO_PUBLIC_SOUND_STREAM_URL,
  STATIC_MAP_URL: process.env.EXPO_PUBLIC_STATIC_MAP_URL,
  STORAGE_URL: process.env.EXPO_PUBLIC_STORAGE_URL,
  STORE_PAGES_URL: process.env.EXPO_PUBLIC_STORE_PAGES_URL,
  STUN_URLS: process.env.EXPO_PUBLIC_STUN_URLS,
  SUPPORT_ACCOUNT_FIELD: process.env.EXPO_PUBLIC_SUPPORT_ACCOUNT_FIELD,
  SUPPORT_EMAIL: process.env.EXPO_PUBLIC_SUPPORT_EMAIL,
  TEST_HANDLE_SUFFIX: process.env.EXPO_PUBLIC_TEST_HANDLE_SUFFIX,
  TEST_LABELER_HANDLE: process.env.EXPO_PUBLIC_TEST_LABELER_HANDLE,
  VIDEO_CDN: process.env.EXPO_PUBLIC_VIDEO_CDN,
  VIDEO_FEED_URI: process.env.EXPO_PUBLIC_VIDEO_FEED_URI,
  VIDEO_SERVICE: process.env.EXPO_PUBLIC_VIDEO_SERVICE,
  VIDEO_SERVICE_DID: process.env.EXPO_PUBLIC_VIDEO_SERVICE_DID,
  WEB_HOST: process.env.EXPO_PUBLIC_WEB_HOST,
  WORLD_AVAILABLE: process.env.EXPO_PUBLIC_WORLD_AVAILABLE,
  ZUDI_APP_URL: process.env.EXPO_PUBLIC_ZUDI_APP_URL,
  ZUDI_CARD_URL: process.env.EXPO_PUBLIC_ZUDI_CARD_URL,
  ZUDI_DISCOVER_FEED_URI: process.env.EXPO_PUBLIC_ZUDI_DISCOVER_FEED_URI,
  ZUDI_SERVICE: process.env.EXPO_PUBLIC_ZUDI_SERVICE,
  ZUDI_SHORT_LINK_URL: process.env.EXPO_PUBLIC_ZUDI_SHORT_LINK_URL,
  ZUDI_STAGING_FEED_URI: process.env.EXPO_PUBLIC_ZUDI_STAGING_FEED_URI,
  ZUDI_VIDEO_FEED_URI: process.env.EXPO_PUBLIC_ZUDI_VIDEO_FEED_URI,
}

/**
 * The sandbox's own values, for a build that asks for it. `app.config.ts` refuses any other build that
 * lacks one of the needed ones. The sandbox listens on five ports in a row; `npm run dev -- --port`
 * moves them.
 */
const firstPort = Number(process.env.EXPO_PUBLIC_SANDBOX_PORT ?? 8290)
const moved = (value: string) =>
  value.replace(/localhost:(\d+)/, (_, port) => `localhost:${Number(port) - 8290 + firstPort}`)
const sandbox: Record<string, string> = process.env.EXPO_PUBLIC_SANDBOX
  ? {...defaults.needed, ...defaults.optional}
  : {}

/** A setting given as an empty text is empty: that is how a service is turned off. */
export function setting(name: string, fallback = ''): string {
  const value = globalThis.__MIRVAK_SETTINGS__?.[name] ?? build[name]
  if (value !== undefined) return String(value)
  return name in sandbox ? moved(sandbox[name]) : fallback
}

export function flag(name: string, fallback = false): boolean {
  const value = setting(name)
  return value === '' ? fallback : value === 'true' || value === '1'
}
