import {nextTid} from '@/atproto/ids/tid'
import {VIDEO_MAX_DURATION_MS} from '@/lib/videos/limits'
import {type MediaFile, pickMedia} from '@/platform/photos'
import {copyToCache, firstFrame, measureVideo} from '@/platform/video-files'
import {extToMime, knownExtension} from './mime'
import type {VideoAsset} from './state'

/** One film of the phone's library, as it is. */
export async function pickVideo(): Promise<MediaFile | undefined> {
  const longest = VIDEO_MAX_DURATION_MS / 1000
  const [film] = await pickMedia({kinds: ['videos'], selectionLimit: 1, longest})
  return film
}

type Picked = {uri: string} & Partial<VideoAsset>

const endingOf = (uri: string) => uri.slice(uri.lastIndexOf('.') + 1).toLowerCase()

/** All that the upload wants to know of a film. What the phone's library told already is kept. */
export async function readVideo(picked: Picked): Promise<VideoAsset> {
  const {mimeType, width: wide, height: high} = picked
  // No reader of films takes a moving picture.
  if (mimeType === 'image/gif' && wide && high)
    return {...picked, mimeType, width: wide, height: high}
  let {uri} = picked
  // The phone's library names each film ".mp4", whatever it is: its own ending tells the rest.
  const isFile = uri.startsWith('file:') || uri.startsWith('/')
  const ending = knownExtension(mimeType)
  if (isFile && ending && endingOf(uri) !== ending) {
    uri = await copyToCache(uri, `film-${nextTid()}.${ending}`)
  }
  const found = await measureVideo(uri)
  // The file may have an upright film lying on its side: what is seen counts.
  const {width, height} =
    wide && high ? {width: wide, height: high} : await firstFrame(uri).catch(() => found)
  return {
    uri,
    mimeType: mimeType ?? extToMime(found.extension),
    width,
    height,
    duration: picked.duration ?? found.duration,
    fileSize: picked.fileSize ?? found.size,
  }
}

/** For a film of which only the address is known; the app's own road is `readVideo`. */
export async function getVideoMetadata(uri: unknown): Promise<VideoAsset> {
  if (typeof uri !== 'string') {
    throw new Error('getVideoMetadata was passed a File, when on native it should be a uri')
  }
  return readVideo({uri})
}
