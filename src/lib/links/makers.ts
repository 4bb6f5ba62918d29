import {WEB_HOST} from '@/lib/constants'
import {isInvalidHandle} from '@/lib/strings/handles'

/** Paths of the app's own screens, and addresses that lead to them from outside. */

/** Half of a character pair can't be encoded: a broken tag must not take the feed down with it. */
const encode = (text: string) => encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'))

export function makeProfileLink(
  {did, handle}: {did: string; handle?: string},
  ...segments: string[]
): string {
  const name = handle && !isInvalidHandle(handle) ? handle : did
  return ['/profile', name, ...segments].join('/')
}

export function makeCustomFeedLink(
  did: string,
  rkey: string,
  segment?: string,
  feedCacheKey?: string,
): string {
  const path = ['/profile', did, 'feed', rkey, ...(segment ? [segment] : [])].join('/')
  return feedCacheKey ? `${path}?feedCacheKey=${encode(feedCacheKey)}` : path
}

export const makeListLink = (did: string, rkey: string, ...segments: string[]) =>
  ['/profile', did, 'lists', rkey, ...segments].join('/')

export const makeTagLink = (tag: string) => `/search?q=${encode(tag)}`

export const makeSearchLink = ({query, from}: {query: string; from?: string}) =>
  `/search?q=${encode(from ? `${query} from:${from}` : query)}`

interface StarterPackLike {
  uri: string
  creator: {handle: string}
}

/** The public address of a starter pack, from its view or from its creator's name and its key. */
export function makeStarterPackLink(pack: StarterPackLike): string
export function makeStarterPackLink(name: string, rkey: string): string
export function makeStarterPackLink(pack: StarterPackLike | string, rkey = ''): string {
  const [name, key] =
    typeof pack === 'string' ? [pack, rkey] : [pack.creator.handle, pack.uri.split('/').at(-1)]
  return `https://${WEB_HOST}/start/${name}/${key}`
}
