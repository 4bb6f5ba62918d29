import {File, Paths} from 'expo-file-system'
import {SaveFormat} from 'expo-image-manipulator'
import {createVideoPlayer} from 'expo-video'
import {createSerial} from '@/base/serial'
import {withDrawn} from './drawn-picture'
import {addressOf} from './file-address'
import {forgetPlace} from './film-place'
import {withFilmRoom} from './film-room'

/** What the file of a film tells. */
export interface VideoMeasures {
  /** The ending of its name, without the point. */
  extension: string
  size: number
  /** In pixels, as the phone's file has them: a film that was held upright may lie on its side. */
  width: number
  height: number
  /** In milliseconds. */
  duration: number
}

// It looks for its native part as it loads, and throws without.
const compressor = () => import('react-native-compressor')

export async function measureVideo(uri: string): Promise<VideoMeasures> {
  const {getVideoMetaData} = await compressor()
  const {extension, size, width, height, duration} = await getVideoMetaData(addressOf(uri))
  return {extension, size: Number(size), width, height, duration: duration * 1000}
}

export interface Compression {
  /** Bits per second. */
  bitrate: number
  /** The longest side, in pixels. */
  maxSize: number
  /** In megabytes: a smaller file stays as it is. */
  minimumFileSize: number
  onProgress?: (fraction: number) => void
  signal?: AbortSignal
}

const MEGABYTE = 1024 * 1024

/** To stop one film there is to stop them all: each waits for the one before. */
const inTurn = createSerial()

/** Makes a smaller file, and gives its address. */
export async function shrinkVideo(uri: string, wanted: Compression): Promise<string> {
  const size = new File(addressOf(uri)).size ?? 0
  // With a bitrate of ours the library makes every film anew, the small ones, too.
  if (size < wanted.minimumFileSize * MEGABYTE) return uri
  return inTurn('films', () => shrink(uri, wanted))
}

const LONGEST_END_MS = 1000
const stopped = () => Object.assign(new Error('Stopped'), {name: 'AbortError'})

async function shrink(
  uri: string,
  {bitrate, maxSize, onProgress, signal}: Compression,
): Promise<string> {
  const {Video} = await compressor()
  if (signal?.aborted) throw stopped()
  let stop = () => {}
  const getCancellationId = (id: string) => {
    stop = () => Video.cancelCompression(id)
  }
  const work = Video.compress(
    uri,
    {compressionMethod: 'manual', bitrate, maxSize, getCancellationId},
    onProgress,
  )
  let end = () => {}
  const ended = new Promise<never>((_, reject) => {
    end = () => {
      stop()
      // One that is stopped just before its end never tells.
      setTimeout(() => reject(stopped()), LONGEST_END_MS)
    }
  })
  signal?.addEventListener('abort', end)
  try {
    const made = await Promise.race([work, ended])
    await forgetPlace(made)
    return made
  } finally {
    signal?.removeEventListener('abort', end)
  }
}

interface Frame {
  path: string
  width: number
  height: number
}

export interface FrameOptions {
  /** The longest side, in pixels. */
  maxSize?: number
  /** From 0 to 1. */
  quality?: number
}

/** One picture of a film, in a file. */
export async function frameAt(
  uri: string,
  seconds: number,
  {maxSize = 1280, quality = 0.8}: FrameOptions = {},
): Promise<Frame> {
  await new Promise<void>(withFilmRoom)
  const player = createVideoPlayer(uri)
  // The picture is read on its own: of a film that lies elsewhere nothing more need come.
  player.bufferOptions = {preferredForwardBufferDuration: 0}
  try {
    const size = {maxWidth: maxSize, maxHeight: maxSize}
    const [frame] = await player.generateThumbnailsAsync([seconds], size)
    const made = await withDrawn(frame!, picture =>
      picture.saveAsync({compress: quality, format: SaveFormat.JPEG}),
    )
    frame!.release()
    return {path: made.uri, width: made.width, height: made.height}
  } finally {
    player.release()
  }
}

export const firstFrame = (uri: string) => frameAt(uri, 0)

export interface Transfer {
  method?: 'POST' | 'PUT'
  headers: Record<string, string>
  onProgress?: (fraction: number) => void
  signal?: AbortSignal
}

export interface TransferAnswer {
  status: number
  body: string
}

/** Sends a file as it is, straight from the disk. */
export async function sendFile(
  url: string,
  uri: string,
  {method = 'POST', headers, onProgress, signal}: Transfer,
): Promise<TransferAnswer> {
  const {status, body} = await new File(addressOf(uri))
    .createUploadTask(url, {
      httpMethod: method,
      headers,
      onProgress: ({bytesSent, totalBytes}) => {
        if (totalBytes > 0) onProgress?.(bytesSent / totalBytes)
      },
      signal,
    })
    .uploadAsync()
  return {status, body}
}

/** A copy that the system may clear away, under this name. */
export async function copyToCache(uri: string, name: string): Promise<string> {
  const copy = new File(Paths.cache, name)
  if (copy.exists) copy.delete()
  await new File(addressOf(uri)).copy(copy)
  return copy.uri
}
