import {AtUri, parseAtUri} from '@/atproto/ids/at-uri'
import {createSlot} from '@/base/slot'
import {MIRVAK_API_URL, STORAGE_URL} from '@/env'
import {LINK_PROXY_URL, STORE_PAGES_URL, WEB_HOST, ZUDI_APP_URL, ZUDI_SHORT_LINK_URL} from './hosts'
import {isWeb, parseUrl} from './short-url'

export {parseUrl, toShortUrl} from './short-url'

/** An address from outside that may be opened: a secure page of the web, or nothing. */
export const secureUrl = (address: string | undefined): string | undefined =>
  parseUrl(address)?.protocol === 'https:' ? address : undefined

/**
 * An address from outside whose file may be loaded without asking: over a secure line, or from the very
 * machine of a backend that has none.
 */
export function loadableUrl(address: string | null | undefined): string | undefined {
  const url = parseUrl(address ?? undefined)
  const backend = parseUrl(MIRVAK_API_URL)
  const isOwn = url?.protocol === backend?.protocol && url?.hostname === backend?.hostname
  return url && (url.protocol === 'https:' || isOwn) ? url.href : undefined
}

/** Whether two addresses lead to the same server, whatever stands behind its name. */
export function isSameOrigin(a: string | URL | undefined, b: string | URL | undefined): boolean {
  const first = parseUrl(a)
  const second = parseUrl(b)
  return !!first && !!second && isWeb(first) && first.origin === second.origin
}

export const getHostnameFromUrl = (url: string | URL) => parseUrl(url)?.hostname || undefined

/** The DID under which a service checks that a token was meant for it. */
export function getServiceAuthAudFromUrl(url: string | URL): string | undefined {
  const host = parseUrl(url)?.host
  return host ? `did:web:${encodeURIComponent(host)}` : undefined
}

export const toNiceDomain = (url: string) => parseUrl(url)?.host || url

/** The address that a typed text certainly means: "cats.example" does, a price or a mail address does not. */
export function definitelyUrl(text: string): string | undefined {
  if (text.endsWith('.')) return undefined
  const url = parseUrl(/^https?:\/\//.test(text) ? text : `https://${text}`)
  if (!url || url.username || !/\.[a-z]{2,}$/i.test(url.hostname)) return undefined
  return url.toString()
}

const SECOND_LEVEL = /\.(?:ac|co|com|edu|gov|gouv|net|org)\.[a-z]{2}$/

/** "www.shop.co.uk" gives "www." and "shop.co.uk", the part that one owner registered. */
export function splitApexDomain(hostname: string): [subdomain: string, apex: string] {
  const labels = hostname.split('.')
  const isNumber = /^[\d.]+$|:/.test(hostname)
  const kept = isNumber ? labels.length : SECOND_LEVEL.test(hostname) ? 3 : 2
  const apex = labels.slice(-kept).join('.')
  return [hostname.slice(0, hostname.length - apex.length), apex]
}

const apexOf = (url: string) => splitApexDomain(parseUrl(url)?.hostname ?? '')[1]

/** Whether a file lies with us, so that nobody else hears of who fetches it. */
export const isOwnFile = (url: string) =>
  [MIRVAK_API_URL, STORAGE_URL].some(own => !!own && apexOf(own) === apexOf(url))

/** A path inside the app. Two slashes would name another host. */
export const isRelativeUrl = (url: string) => /^\/(?![/\\])/.test(url)

const hasHostOf = (url: string, place: string) => {
  const parsed = parseUrl(url)
  return !!parsed && isWeb(parsed) && parsed.host === parseUrl(place)?.host
}

/** Whether a path of the own site is a screen of the app, and not a page that the browser shows. */
export const isScreenPath = createSlot<[path: string], boolean>('isScreenPath', false)

const isOwnScreenUrl = (url: string) =>
  hasHostOf(url, `https://${WEB_HOST}`) && isScreenPath(new URL(url).pathname)

/** As a server may read it: with its signs decoded, before ".." leads upwards. */
function plainPath(url: string | URL): string {
  const signOf = (_: string, code: string) => String.fromCharCode(Number.parseInt(code, 16))
  const path = parseUrl(url)?.pathname.replace(/%([\da-f]{2})/gi, signOf) ?? ''
  const parts: string[] = []
  for (const part of path.toLowerCase().split(/[\\/]+/)) {
    if (part === '..') parts.pop()
    else if (part && part !== '.') parts.push(part)
  }
  return `/${parts.join('/')}`
}

/** Whether a seller wrote what stands there, be it on the own site. */
export const isBelowStores = (url: string | URL) =>
  isSameOrigin(url, STORE_PAGES_URL) &&
  plainPath(url).startsWith(`${plainPath(STORE_PAGES_URL)}/`.replace(/^\/+/, '/'))

export const isZudiAppUrl = (url: string) => hasHostOf(url, ZUDI_APP_URL)

const isZudiAppPath = (url: string, path: RegExp) =>
  isZudiAppUrl(url) && path.test(new URL(url).pathname)

export const isZudiPostUrl = (url: string) =>
  isZudiAppPath(url, /^\/profile\/[^/]+\/post\/[^/]+\/?$/)

export const isZudiRSSUrl = (url: string) =>
  isZudiAppPath(isRelativeUrl(url) ? toZudiAppUrl(url) : url, /^\/profile\/[^/]+\/rss\/?$/)

/** Where the network's web client shows what the app shows under this path. */
export const toZudiAppUrl = (path: string) => parseUrl(ZUDI_APP_URL)?.origin + path
export const createZudiAppAbsoluteUrl = toZudiAppUrl

export const startUriToStarterPackUri = (path: string) => path.replace('/start/', '/starter-pack/')

/**
 * Turns an address of the network's web client, or of a screen on the own site, into the app's path. Any
 * other text stays as it is.
 */
export function convertZudiAppUrlIfNeeded(url: string): string {
  // Every row of a feed asks for several of its own paths, each time it is drawn.
  if (isRelativeUrl(url)) return url
  if (hasHostOf(url, ZUDI_SHORT_LINK_URL)) return `/starter-pack-short${new URL(url).pathname}`
  if (!isZudiAppUrl(url) && !isOwnScreenUrl(url)) return url
  const {pathname, search} = new URL(url)
  if (/^\/start\/[^/]+\/[^/]+$/.test(pathname)) return startUriToStarterPackUri(pathname)
  if (pathname === '/search') return `/search?q=${/[?&]q=([^&]*)/.exec(search)?.[1] ?? ''}`
  return pathname.startsWith('/live/') ? pathname + search : pathname
}

/** An outside address by way of the link proxy, where the build names one. */
export const createProxiedUrl = (url: string) =>
  LINK_PROXY_URL && parseUrl(url) ? LINK_PROXY_URL + encodeURIComponent(url) : url

export const storeUrl = (handle: string) =>
  `https://${WEB_HOST}/store/${encodeURIComponent(handle)}`

export const makeRecordUri = (didOrHandle: string, collection: string, rkey: string) =>
  `at://${didOrHandle}/${collection}/${rkey}`

export function feedUriToHref(uri: string): string {
  const {host, rkey} = new AtUri(uri)
  return `/profile/${host}/feed/${rkey}`
}

export function postUriToRelativePath(uri: string): string | undefined {
  const {host, collection, rkey} = parseAtUri(uri) ?? {}
  return collection === 'app.zudi.feed.post' && rkey ? `/profile/${host}/post/${rkey}` : undefined
}

/** The host that a link's visible text names, if it names one. An "@" could hide the real one behind it. */
function domainIn(text: string): string | undefined {
  const words = text.trim()
  if (!words || /[\s@]/.test(words)) return undefined
  return parseUrl(addressIn(words))?.hostname || undefined
}

const addressIn = (text: string) => {
  const words = text.trim()
  return /^https?:\/\//i.test(words) ? words : `https://${words}`
}

/** Letters of other scripts that look like Latin ones: in "аpple.com" the first one is Cyrillic. */
const LOOKALIKE = /[\u0370-\u058f\u13a0-\u13ff\u1f00-\u1fff\u2c80-\u2cff\ua4d0-\ua4ff]/
const hasMixedScripts = (text: string) => LOOKALIKE.test(text) && /[a-z]/i.test(text)

/** Letters and signs that run from right to left, or turn the direction round. */
const BACKWARDS = [
  '\\u0590-\\u08ff\\u200f\\u202a-\\u202e\\u2066-\\u2069\\ufb1d-\\ufdff\\ufe70-\\ufefc',
  '\\u{10800}-\\u{10fff}\\u{1e800}-\\u{1efff}',
].join('')
const RUNS_BACK = new RegExp(`[${BACKWARDS}]`, 'u')
const LATIN = 'a-zA-Z\\u00c0-\\u024f\\u1e00-\\u1eff'
const FILES = 'html?|shtml|php|aspx?|jsp|pdf|docx?|xlsx?|jpe?g|png|gif|webp|mp[34]'
/** Behind one of them, a Latin name is read before the host: "x.example/د/bank.example" begins with the bank. */
const LATIN_READ_FIRST = new RegExp(
  `[${BACKWARDS}].*[^${BACKWARDS}/][.。](?!(?:${FILES})(?![${LATIN}]))[${LATIN}]`,
  'u',
)
/** No host has such a sign. A letter like a slash makes "bank.example" of the host's first half. */
const NOT_OF_A_HOST = new RegExp(
  `[^\\p{L}\\p{M}\\p{N}.:_·\\u200c\\-]|[${LATIN}\\d][ノﾉᐟ〳〵丿]`,
  'u',
)

const TRUSTED = [ZUDI_APP_URL, ZUDI_SHORT_LINK_URL, `https://${WEB_HOST}`]
const isTrusted = (url: string) =>
  TRUSTED.some(place => isSameOrigin(url, place)) && (!isBelowStores(url) || isOwnScreenUrl(url))

/** Whether the visible text could make people believe that the link leads somewhere else. */
export function linkRequiresWarning(target: string, text: string): boolean {
  if (isRelativeUrl(target) || target === '#') return false
  const host = parseUrl(target)?.hostname.toLowerCase()
  if (host === undefined) return true
  const named = domainIn(text)
  // "mirvak.test/login", which a seller wrote.
  if (named === host && isBelowStores(target) && !isBelowStores(addressIn(text))) return true
  if (isTrusted(target)) {
    return !!named && named !== host && definitelyUrl(named) !== undefined
  }
  const words = text.trim().replace(/^https?:\/\//i, '')
  const [shown] = words.split(/[/?#]/)
  const rest = words.slice(shown.length)
  return (
    named !== host ||
    hasMixedScripts(shown) ||
    NOT_OF_A_HOST.test(shown) ||
    // Names within the host follow one another as they always do.
    LATIN_READ_FIRST.test((RUNS_BACK.test(shown) ? 'د' : '') + rest)
  )
}
