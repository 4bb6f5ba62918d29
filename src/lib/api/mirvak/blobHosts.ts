import {HANDLE_SUFFIX, MIRVAK_SERVICE} from '@/atproto/services'
import {wholeReply} from '@/base/fetch-within'
import {setting} from '@/env/settings'

/**
 * The own data server holds the files of its own accounts only, yet answers of the own services name
 * it for the pictures and videos of everybody. For accounts that live elsewhere those addresses are
 * replaced by the network's public ones.
 */
const OUR_BLOBS = `${new URL(MIRVAK_SERVICE).host}/xrpc/com.atproto.sync.getBlob`
const IMAGES = setting('IMAGE_CDN')
const VIDEOS = setting('VIDEO_CDN')
const MAX_DEPTH = 40

const publicAddress: Record<string, (did: string, cid: string) => string> = {
  avatar: (did, cid) => `${IMAGES}/avatar/plain/${did}/${cid}@jpeg`,
  banner: (did, cid) => `${IMAGES}/banner/plain/${did}/${cid}@jpeg`,
  thumb: (did, cid) => `${IMAGES}/feed_thumbnail/plain/${did}/${cid}@jpeg`,
  fullsize: (did, cid) => `${IMAGES}/feed_fullsize/plain/${did}/${cid}@jpeg`,
  playlist: (did, cid) => `${VIDEOS}/${encodeURIComponent(did)}/${cid}/playlist.m3u8`,
  thumbnail: (did, cid) => `${VIDEOS}/${encodeURIComponent(did)}/${cid}/thumbnail.jpg`,
}

type Node = Record<string, unknown>

export function mentionsOurBlobs(text: string): boolean {
  return text.includes(OUR_BLOBS)
}

/** Passes on an answer whose pictures and videos can be loaded. */
export async function withForeignBlobsFixed(response: Response): Promise<Response> {
  const {status, statusText} = response
  if (status === 204 || status === 304) return response
  if (!response.headers.get('content-type')?.includes('json')) return wholeReply(response)
  const text = await response.text()
  const headers = new Headers(response.headers)
  headers.delete('content-length')
  const value = mentionsOurBlobs(text) ? fixedValue(text) : undefined
  if (value === undefined) return new Response(text, {status, statusText, headers})
  // Long answers take a slow phone half a second to write and read once more.
  return Object.defineProperties(new Response(null, {status, statusText, headers}), {
    json: {value: async () => value},
    text: {value: async () => JSON.stringify(value)},
  })
}

function fixedValue(text: string): unknown {
  try {
    const value = JSON.parse(text)
    fixForeignBlobs(value)
    return value
  } catch {
    return undefined
  }
}

/** Rewrites in place. `foreign`: what surrounds the value belongs to an account that lives elsewhere. */
export function fixForeignBlobs(value: unknown, foreign = false, depth = 0): void {
  if (!isNode(value) || depth > MAX_DEPTH) return
  if (Array.isArray(value)) {
    for (const item of value) fixForeignBlobs(item, foreign, depth + 1)
    return
  }
  const isForeign = isForeignProfile(value)
  const inside = isNode(value.author) ? isForeignProfile(value.author) : isForeign || foreign
  const isWrong = isForeign || (!('handle' in value) && inside)
  // All answers come through here: on a phone, lists of keys and calls for plain values take twice as long.
  for (const key in value) {
    const field = value[key]
    if (typeof field === 'object') fixForeignBlobs(field, key !== 'author' && inside, depth + 1)
    else if (isWrong && typeof field === 'string' && Object.hasOwn(publicAddress, key))
      value[key] = fixAddress(key, field)
  }
}

function fixAddress(key: string, address: string): string {
  const [, query] = address.split(OUR_BLOBS)
  const [, did, cid] = query?.match(/[?&]did=([^&#]+)&cid=([^&#]+)/) ?? []
  return did && cid ? publicAddress[key](decodeURIComponent(did), decodeURIComponent(cid)) : address
}

function isForeignProfile({did, handle}: Node): boolean {
  return typeof did === 'string' && typeof handle === 'string' && !handle.endsWith(HANDLE_SUFFIX)
}

function isNode(value: unknown): value is Node {
  return typeof value === 'object' && value !== null
}
