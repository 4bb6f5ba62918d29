import {isInvalidHandle} from '@/lib/strings/handles'
import {inAddress} from '@/lib/strings/text'
import {WEB_HOST} from './hosts'

/** Paths of the app's own screens, and addresses that lead to them from outside. */

interface Person {
  did: string
  handle?: string
}

const nameOf = ({did, handle}: Person) => (handle && !isInvalidHandle(handle) ? handle : did)

export const makeProfileLink = (person: Person, ...segments: string[]) =>
  ['/profile', nameOf(person), ...segments].join('/')

export function makeCustomFeedLink(
  did: string,
  rkey: string,
  segment?: string,
  feedCacheKey?: string,
): string {
  const path = ['/profile', did, 'feed', rkey, ...(segment ? [segment] : [])].join('/')
  return feedCacheKey ? `${path}?feedCacheKey=${inAddress(feedCacheKey)}` : path
}

export const makeListLink = (did: string, rkey: string, ...segments: string[]) =>
  ['/profile', did, 'lists', rkey, ...segments].join('/')

export const makeTagLink = (tag: string) => `/search?q=${inAddress(tag)}`

export const makeSearchLink = ({query, from}: {query: string; from?: string}) =>
  `/search?q=${inAddress(from ? `${query} from:${from}` : query)}`

interface StarterPackLike {
  uri: string
  creator: Person
}

const keyOf = ({uri}: StarterPackLike) => uri.split('/').at(-1) ?? ''

/** The screen of a starter pack. */
export const makeStarterPackPath = (pack: StarterPackLike) =>
  `/starter-pack/${nameOf(pack.creator)}/${inAddress(keyOf(pack))}`

/** The public address of a starter pack, from its view or from its creator's name and its key. */
export function makeStarterPackLink(pack: StarterPackLike): string
export function makeStarterPackLink(name: string, rkey: string): string
export function makeStarterPackLink(pack: StarterPackLike | string, rkey = ''): string {
  const [name, key] = typeof pack === 'string' ? [pack, rkey] : [nameOf(pack.creator), keyOf(pack)]
  return `https://${WEB_HOST}/start/${name}/${inAddress(key)}`
}
