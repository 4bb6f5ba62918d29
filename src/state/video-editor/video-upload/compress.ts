import {SUPPORTED_MIME_TYPES, VIDEO_MAX_SIZE} from '@/lib/videos/limits'
import {measureVideo, shrinkVideo} from '@/platform/video-files'
import {VideoTooLargeError} from './errors'
import {extToMime} from './mime'
import type {CompressedVideo, VideoAsset} from './state'

interface Options {
  /** Small files are made anew, too: what they tell of where they were taken stays here. */
  isPicked?: boolean
  onProgress?: (fraction: number) => void
  signal?: AbortSignal
}

const isSupported = (mimeType: string) =>
  (SUPPORTED_MIME_TYPES as readonly string[]).includes(mimeType)

/** The file to send. A moving picture goes as it is. */
export async function compressVideo(
  {uri, mimeType, fileSize = -1}: VideoAsset,
  {isPicked = false, onProgress, signal}: Options = {},
): Promise<CompressedVideo> {
  const made =
    mimeType === 'image/gif'
      ? {uri, size: fileSize, mimeType}
      : await shrink(uri, {
          bitrate: 3_000_000,
          maxSize: 1920,
          minimumFileSize: !isPicked && isSupported(mimeType) ? 25 : 0,
          onProgress,
          signal,
        })
  if (made.size > VIDEO_MAX_SIZE) throw new VideoTooLargeError()
  return made
}

async function shrink(
  source: string,
  options: Parameters<typeof shrinkVideo>[1],
): Promise<CompressedVideo> {
  const uri = await shrinkVideo(source, options)
  const {size, extension} = await measureVideo(uri)
  return {uri, size, mimeType: extToMime(extension)}
}
