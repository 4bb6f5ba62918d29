import {AtUri} from '@/atproto/ids/at-uri'
import {isDid} from '@/atproto/ids/did'
import {setting} from '@/env/settings'

/** What draws the pictures of shared starter packs. */
const ZUDI_CARD_URL = setting('ZUDI_CARD_URL')

const COLLECTION = 'app.zudi.graph.starterpack'

/** The sources that the app's own links to the store have named, now and before. */
const OWN_SOURCES = ['mirvak', 'rizazad']

/** Throws when the two name no record. */
export const createStarterPackUri = ({did, rkey}: {did: string; rkey: string}) =>
  String(new AtUri(`at://${did}/${COLLECTION}/${rkey}`))

const toAtUri = (did: string, rkey: string) => {
  try {
    return createStarterPackUri({did, rkey})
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
    return isPack && name && rkey
      ? {name: decodeURIComponent(name), rkey: decodeURIComponent(rkey)}
      : null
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

interface PackView {
  uri: string
  creator: {did: string}
}

/** The picture that stands for a pack where it is shared. */
export function getStarterPackOgCard(pack: PackView): string
export function getStarterPackOgCard(did: string, rkey: string): string
export function getStarterPackOgCard(pack: PackView | string, key = ''): string {
  const [did, rkey] =
    typeof pack === 'string' ? [pack, key] : [pack.creator.did, new AtUri(pack.uri).rkey]
  return `${ZUDI_CARD_URL}/start/${did}/${encodeURIComponent(rkey)}`
}

/**
 * The app in the store. Whoever installs it from there starts with the pack. For a web page that leads to
 * the store; the app shares the pack's own link.
 */
export function createStarterPackGooglePlayUri(did?: string, rkey?: string): string | null {
  if (!did || !rkey) return null
  const source = `utm_source=mirvak&utm_medium=starterpack&utm_content=starterpack_${did}_${rkey}`
  const store = 'https://play.google.com/store/apps/details?id=com.mirvak.app'
  return `${store}&referrer=${encodeURIComponent(source)}`
}
