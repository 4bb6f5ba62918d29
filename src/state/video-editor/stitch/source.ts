import {findPds} from '@/atproto/session-agent'
import {fetchWithin} from '@/base/fetch-within'
import {DID_DIRECTORY} from '@/env'
import {setting} from '@/env/settings'
import {downloadToCache, findCached} from '@/platform/cached-files'
import {DownloadError} from '@/platform/download-error'
import {NoVideoFileError} from './store'

/** A video of somebody, as its file is known on their data server. */
interface VideoBlob {
  did: string
  cid: string
}

/** Whose video an address of the network's video service shows; nothing for any other address. */
export function parseZudiVideoUrl(url: string): VideoBlob | undefined {
  const service = setting('VIDEO_CDN')
  if (!URL.canParse(url) || !URL.canParse(service)) return
  const {origin, pathname} = new URL(url)
  if (origin !== new URL(service).origin) return
  const [, owner = '', cid = ''] = pathname.match(/\/([^/]+)\/([a-z\d]+)\/[^/]+$/i) ?? []
  // Colons may be written as they are, or encoded.
  const did = owner.replaceAll(/%3a/gi, ':')
  return /^did:[a-z]+:[\w.:%-]+$/.test(did) ? {did, cid} : undefined
}

/** The address of an account's data server. */
export async function resolvePds(did: string): Promise<string | undefined> {
  try {
    const document = await fetchWithin(`${DID_DIRECTORY}/${encodeURIComponent(did)}`, reply =>
      reply.ok ? reply.json() : undefined,
    )
    const pds = findPds(document)
    // Strangers write these documents: a file is asked for as safely as the document was.
    const isSafe = pds?.protocol === 'https:' || pds?.protocol === new URL(DID_DIRECTORY).protocol
    return isSafe ? pds?.origin : undefined
  } catch {
    return
  }
}

/** The file of a video that a post shows, on this phone. What was fetched before needs no connection. */
async function fetchBlob({did, cid}: VideoBlob, signal?: AbortSignal): Promise<string> {
  const path = `stitch-source-${cid}.mp4`
  const known = await findCached(path)
  if (known) return known.uri
  const server = await resolvePds(did)
  if (!server) throw new Error('Could not resolve PDS for author')
  const address = `${server}/xrpc/com.atproto.sync.getBlob?did=${encodeURIComponent(did)}&cid=${encodeURIComponent(cid)}`
  return downloadToCache(address, path, undefined, signal).catch(error => {
    const status = error instanceof DownloadError && error.status
    throw status ? new Error(`Download failed with status ${status}`) : error
  })
}

export async function fetchStitchSource(videoUrl: string, signal?: AbortSignal): Promise<string> {
  const blob = parseZudiVideoUrl(videoUrl)
  if (blob) return fetchBlob(blob, signal)
  const isSafe =
    URL.canParse(videoUrl) &&
    ['https:', new URL(DID_DIRECTORY).protocol].includes(new URL(videoUrl).protocol)
  if (!isSafe || new URL(videoUrl).pathname.endsWith('.m3u8')) {
    throw new NoVideoFileError('The video has no file that could be cut')
  }
  return downloadToCache(videoUrl, `stitch-source-${Date.now()}.mp4`, undefined, signal)
}
