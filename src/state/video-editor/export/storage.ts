import {isWebPage} from '@/base/fetch-within'
import {STORAGE_URL} from '@/env'
import {presignUpload} from '@/lib/video-editor/api/render'
import {logger} from '@/logger'
import {downloadToCache, removeCached} from '@/platform/cached-files'
import {isFileThere} from '@/platform/files'
import {sendFile} from '@/platform/video-files'

const CONTENT_TYPES: Record<string, string> = {
  mp4: 'video/mp4',
  m4v: 'video/mp4',
  mov: 'video/quicktime',
  webm: 'video/webm',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
  mp3: 'audio/mpeg',
  aac: 'audio/aac',
  m4a: 'audio/aac',
  wav: 'audio/wav',
}

export const getContentType = (extension: string) =>
  Object.hasOwn(CONTENT_TYPES, extension) ? CONTENT_TYPES[extension]! : 'application/octet-stream'

/** Folders can have points in their names, too. */
function extensionOf(uri: string): string {
  const [path = ''] = uri.split(/[?#]/)
  const name = path.slice(path.lastIndexOf('/') + 1)
  return name.match(/\.([a-z\d]+)$/i)?.[1]?.toLowerCase() ?? 'mp4'
}

const within = (url: string, place: string) =>
  URL.canParse(url) && new URL(url).href.startsWith(new URL(place).href)

const isInStorage = (url: string) => within(url, `${STORAGE_URL}/`)

/** The key of a file that is in the storage already; undefined for any other address. */
export function extractS3KeyFromUrl(url: string): string | undefined {
  // The backend's own paths may stand on the same host.
  if (!within(url, `${STORAGE_URL}/storage/`)) return
  const {origin, pathname} = new URL(url)
  const {length} = new URL(`${STORAGE_URL}/`).href
  return decodeURIComponent((origin + pathname).slice(length))
}

/** Puts a file of this phone into the storage, and gives its key. */
export async function uploadMediaToS3(
  uri: string,
  did: string,
  signal?: AbortSignal,
): Promise<string> {
  if (!(await isFileThere(uri))) throw new Error(`Local file not found: ${uri}`)
  const extension = extensionOf(uri)
  const contentType = getContentType(extension)
  const {uploadUrl, key} = await presignUpload({did, extension, contentType})
  const headers = {'Content-Type': contentType}
  const lost = () => Object.assign(new Error('S3 upload failed'), {code: 'NETWORK_ERROR'})
  const sent = sendFile(uploadUrl, uri, {method: 'PUT', headers, signal})
  const {status, body} = await sent.catch(() => {
    // Its own words can hold the address, which is a secret.
    throw lost()
  })
  if (isWebPage(body)) throw lost()
  if (status < 200 || status > 299) throw new Error(`S3 upload failed with status ${status}`)
  logger.info('Media uploaded to S3', {key, did})
  return key
}

const COPIES = 'video-editor'

/** The same for a file that lies elsewhere on the web. */
export async function copyToStorage(url: string, did: string): Promise<string> {
  const copy = `${COPIES}/source-${Date.now()}.${extensionOf(url)}`
  try {
    return await uploadMediaToS3(await downloadToCache(url, copy), did)
  } finally {
    await removeCached(copy)
  }
}

/** A finished video, on this phone. */
export async function fetchRendered(url: string, name: string): Promise<string> {
  if (!isInStorage(url)) throw new Error('The video is not in the storage')
  return downloadToCache(url, `${COPIES}/${name}.mp4`)
}
