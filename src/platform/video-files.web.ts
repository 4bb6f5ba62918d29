/*
 * Measures, draws and sends films with what a browser has: a hidden video element, a canvas and
 * XMLHttpRequest. Measuring and sending read the whole file through `read`, while pictures come
 * from a film that `open` has loaded. Shrinking and copying give back the address they were given.
 */
import {fetchWithin} from '@/base/fetch-within'
import type {
  Compression,
  FrameOptions,
  Transfer,
  TransferAnswer,
  VideoMeasures,
} from './video-files'

const EXTENSIONS: Record<string, string> = {'image/gif': 'gif', 'video/quicktime': 'mov'}

/** Opens a film without showing it. */
async function open(uri: string): Promise<HTMLVideoElement> {
  const film = document.createElement('video')
  film.muted = true
  film.preload = 'auto'
  film.src = uri
  // Both events come as later tasks, so handlers set after `src` miss neither. Once `loadeddata`
  // fires the first picture can be drawn, which `frameAt` needs at 0 seconds.
  await new Promise((resolve, reject) => {
    film.onloadeddata = resolve
    film.onerror = () => reject(new Error('The browser can not read this film'))
  })
  return film
}

const stopped = () => new DOMException('Stopped', 'AbortError')

const read = (uri: string) => fetchWithin(uri, file => file.blob())

export async function measureVideo(uri: string): Promise<VideoMeasures> {
  const [{type, size}, film] = await Promise.all([read(uri), open(uri)])
  const {videoWidth: width, videoHeight: height, duration} = film
  // Parameters are cut off first: "video/webm;codecs=vp9" becomes "video/webm" and ends as "webm",
  // while "video/quicktime" is looked up as "mov".
  const mime = type.split(';')[0]!
  return {
    extension: EXTENSIONS[mime] ?? mime.split('/')[1] ?? '',
    size,
    width,
    height,
    // What was recorded in a page has no length before it was played through.
    duration: Number.isFinite(duration) ? duration * 1000 : 1000,
  }
}

/** The file as it is, after a moment as long as a small film takes on a phone. */
export async function shrinkVideo(uri: string, {onProgress, signal}: Compression): Promise<string> {
  for (const progress of [0.25, 0.5, 0.75, 1]) {
    await new Promise(resolve => setTimeout(resolve, 60))
    // Looked at after each wait, so a stopped film rejects within one step and reports no further
    // progress.
    if (signal?.aborted) throw stopped()
    onProgress?.(progress)
  }
  return uri
}

export async function frameAt(
  uri: string,
  seconds: number,
  {maxSize = 1280, quality = 0.8}: FrameOptions = {},
) {
  const film = await open(uri)
  // What was recorded in a page does not know its length, and a jump behind the end hangs.
  if (seconds > 0 && Number.isFinite(film.duration) && film.duration > seconds) {
    // The handler is there before the jump. Drawing without waiting for it could still show the
    // old picture.
    const arrived = new Promise(resolve => {
      film.onseeked = resolve
    })
    film.currentTime = seconds
    await arrived
  }
  const canvas = document.createElement('canvas')
  // Never enlarges: at a `maxSize` of 1280 a film of 2560 by 1440 gets 0.5 and becomes 1280 by
  // 720, while one of 640 by 360 keeps its size.
  const scale = Math.min(1, maxSize / Math.max(film.videoWidth, film.videoHeight))
  canvas.width = film.videoWidth * scale
  canvas.height = film.videoHeight * scale
  canvas.getContext('2d')!.drawImage(film, 0, 0, canvas.width, canvas.height)
  const made = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', quality))
  if (!made) throw new Error('The browser could not draw the film')
  // The address holds the picture in memory until it is revoked or the page goes, and that is left
  // to the caller.
  return {path: URL.createObjectURL(made), width: canvas.width, height: canvas.height}
}

export const firstFrame = (uri: string) => frameAt(uri, 0)

export async function sendFile(
  url: string,
  uri: string,
  {method = 'POST', headers, onProgress, signal}: Transfer,
): Promise<TransferAnswer> {
  const file = await read(uri)
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    // Headers can only be set between `open` and `send`.
    request.open(method, url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({loaded, total}) => total > 0 && onProgress?.(loaded / total)
    // Any answer of the server resolves, a 404 or 500 too, so the caller has to look at `status`.
    request.onload = () => resolve({status: request.status, body: request.responseText})
    request.onerror = () => reject(new Error('The film could not be sent'))
    request.onabort = () => reject(stopped())
    signal?.addEventListener('abort', () => request.abort())
    request.send(file)
  })
}

export async function copyToCache(uri: string): Promise<string> {
  return uri
}
