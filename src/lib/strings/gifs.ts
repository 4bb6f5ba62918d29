import {setting} from '@/env/settings'
import {parseUrl} from '@/lib/links/urls'

/** Serves the GIFs of the GIF search, so that their hosts don't learn who looks at them. */
const GIF_PROXY = setting('GIF_PROXY')

const TENOR_MEDIA_HOST = 'media.tenor.com'
const KLIPY_DOMAIN = 'klipy.com'
const GIPHY_MEDIA_HOST = /^media[0-4]?\.giphy\.com$/
const GIPHY_IMAGE_HOST = 'i.giphy.com'
const GIF_FILE = /\.(?:webp|gif|mp4)$/i

export interface Size {
  height: number
  width: number
}

type ParsedGif = {success: false} | {success: true; playerUri: string; dimensions: Size}
const NO_GIF: ParsedGif = {success: false}

function dimensionsOf({searchParams}: URL): Size | undefined {
  const height = Number(searchParams.get('hh'))
  const width = Number(searchParams.get('ww'))
  return height > 0 && width > 0 ? {height, width} : undefined
}

/** The small form of a GIF has another mark in its id than the large one. */
export function parseTenorGif(url: URL): ParsedGif {
  const [, id, file] = /^\/([^/]+)\/([^/]+)$/.exec(url.pathname) ?? []
  const dimensions = dimensionsOf(url)
  if (url.hostname !== TENOR_MEDIA_HOST || !id?.includes('AAAAC') || !dimensions) return NO_GIF
  const playerUri = `${GIF_PROXY}/${id.replace('AAAAC', 'AAAAM')}/${file}`
  return {success: true, playerUri, dimensions}
}

/** Where the app loads a file of the GIF search from. */
export function tenorUrlToZudiGifUrl(address: string): string {
  const url = parseUrl(address)
  return url?.hostname === TENOR_MEDIA_HOST ? GIF_PROXY + url.pathname : address
}

export function parseKlipyGif(url: URL): ParsedGif {
  const isKlipy = url.hostname === KLIPY_DOMAIN || url.hostname.endsWith(`.${KLIPY_DOMAIN}`)
  const dimensions = dimensionsOf(url)
  if (!isKlipy || !dimensions) return NO_GIF
  return {success: true, playerUri: url.origin + url.pathname, dimensions}
}

/** Whether an address is a GIF of the GIF search. */
export function isTenorGifUri(address: string | URL): boolean {
  const url = parseUrl(address)
  return !!url && (parseTenorGif(url).success || parseKlipyGif(url).success)
}

/** The id in a GIPHY page's or file's address. */
export function giphyIdOf({hostname, pathname}: URL): string | undefined {
  const host = hostname.toLowerCase()
  const parts = pathname.split('/').filter(Boolean)
  const file = parts.at(-1) ?? ''
  if (host === 'giphy.com' || host === 'www.giphy.com') {
    return parts[0] === 'gifs' ? /([a-z\d]+)$/i.exec(parts[1] ?? '')?.[1] : undefined
  }
  if (!isGiphyMedia(host) || !GIF_FILE.test(file)) return undefined
  // "/media/ID/file", "/media/tracking/ID/file" or "/ID.gif".
  const id = parts.length > 1 ? parts.at(-2) : file.replace(GIF_FILE, '')
  return id && /^[a-z\d]+$/i.test(id) && id !== 'media' ? id : undefined
}

const isGiphyMedia = (host: string) => GIPHY_MEDIA_HOST.test(host) || host === GIPHY_IMAGE_HOST

/** The page that describes a GIPHY file. */
export function getGiphyMetaUri(url: URL): string | undefined {
  const id = isGiphyMedia(url.hostname.toLowerCase()) ? giphyIdOf(url) : undefined
  return id && giphyPage(id)
}

export const giphyPage = (id: string) => `https://giphy.com/gifs/${id}`

const TALLEST = 250

/** The box in which a GIF of that size is shown: as wide as the view, unless it would be too tall. */
export function getGifDims(height: number, width: number, viewWidth: number): Size {
  const scaled = (height / width) * viewWidth
  if (scaled <= TALLEST) return {height: scaled, width: viewWidth}
  return {height: TALLEST, width: (TALLEST * width) / height}
}
