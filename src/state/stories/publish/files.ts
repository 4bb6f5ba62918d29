import {need, number, or, row, text} from '@/atproto/lexicon/read'
import {unwrap} from '@/lib/api/mirvak/client'
import {uploadWithProgress} from '@/lib/media/upload-with-progress'
import {getStoryUploadUrl, type StoryMediaType} from '@/lib/stories/api/stories'
import {encodeImage, readImage} from '@/platform/photos'
import {firstFrame} from '@/platform/video-files'
import {readVideo} from '@/state/video-editor/video-upload/asset'
import {compressVideo} from '@/state/video-editor/video-upload/compress'
import type {StoryToPublish} from './publish'

/** A file that can go out. */
export interface Prepared {
  uri: string
  mimeType: string
  /** Of a video. */
  seconds?: number
}

export const readPrepared = row<Prepared>({
  uri: need(text),
  mimeType: or(text, ''),
  seconds: number,
})

interface Way {
  onProgress?: (fraction: number) => void
  signal?: AbortSignal
}

const WIDEST = 1080

/** Encoded anew, whatever its size: its own file can tell where it was taken. */
export async function preparePhoto(uri: string): Promise<Prepared> {
  const {width} = await readImage(uri)
  const {path, mime} = await encodeImage(uri, {width: Math.min(width, WIDEST), quality: 0.85})
  return {uri: path, mimeType: mime}
}

export async function prepareVideo(
  {uri, isTaken, mediaKey}: StoryToPublish,
  way: Way,
): Promise<Prepared> {
  const video = await readVideo({uri})
  const seconds = (video.duration ?? 0) / 1000 || undefined
  if (mediaKey) return {uri, mimeType: video.mimeType, seconds}
  const made = await compressVideo(video, {isPicked: !isTaken, ...way})
  return {uri: made.uri, mimeType: made.mimeType, seconds}
}

export async function preparePoster({uri, coverUri}: StoryToPublish): Promise<Prepared> {
  return {uri: coverUri ?? (await firstFrame(uri)).path, mimeType: 'image/jpeg'}
}

/** Gives the key of the file. */
export async function putIntoStorage(
  {uri, mimeType}: Prepared,
  mediaType: StoryMediaType,
  way: Way,
): Promise<string> {
  const {method, uploadUrl, mediaKey} = unwrap(await getStoryUploadUrl({mimeType, mediaType}))
  await uploadWithProgress({method, uploadUrl, mimeType, mediaKey, file: uri, ...way})
  return mediaKey
}
