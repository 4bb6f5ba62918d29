import {AtUri} from '@/atproto/ids/at-uri'
import {isDid} from '@/atproto/ids/did'

const COLLECTION = 'app.zudi.graph.starterpack'

/** The sources that the app's own links to the store have named, now and before. */
const OWN_SOURCES = ['mirvak', 'rizazad']

const toAtUri = (name: string, rkey: string) => {
  try {
    return String(new AtUri(`at://${name}/${COLLECTION}/${rkey}`))
  } catch {
    return null
  }
}

/** Who made a starter pack and its record key, from any address of it. */
export function parseStarterPackUri(uri?: string): {name: string; rkey: string} | null {
  if (!uri) return null
  try {
    if (uri.startsWith('at://')) {
      const {host, collection, rkey} = new AtUri(uri)
      return collection === COLLECTION && rkey ? {name: host, rkey} : null
    }
    const [, place = '', name, rkey, ...rest] = new URL(uri).pathname.split('/')
    const isPack = ['starter-pack', 'start'].includes(place) && rest.length === 0
    return isPack && name && rkey ? {name, rkey} : null
  } catch {
    return null
  }
}

export function httpStarterPackUriToAtUri(uri?: string): string | null {
  const pack = parseStarterPackUri(uri)
  if (!uri || !pack) return null
  return uri.startsWith('at://') ? uri : toAtUri(pack.name, pack.rkey)
}

/** The pack whose link led to the installation. The store hands the text on as anybody may have written it. */
export function createStarterPackLinkFromAndroidReferrer(referrer: string): string | null {
  const query = new URLSearchParams(referrer)
  const [kind, did = '', rkey, ...rest] = query.get('utm_content')?.split('_') ?? []
  const isOurs = OWN_SOURCES.includes(query.get('utm_source') ?? '')
  if (!isOurs || kind !== 'starterpack' || !rkey || rest.length || !isDid(did)) return null
  return toAtUri(did, rkey)
}
