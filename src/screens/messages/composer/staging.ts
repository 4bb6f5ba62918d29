/*
 * Turns a file from the phone's library into what the composer stages. The path is assetOf, which
 * evens out units and unknown values, then isTooLarge as a check, then stage, which fills the gaps
 * with usual values. The check is separate: stage itself refuses nothing.
 */
import {CHAT_UPLOAD_LIMITS} from '@/lib/messages/limits'
import type {MediaFile} from '@/platform/photos'
import type {Staged} from '@/state/messages/drafts'
import type {MediaParams} from '@/state/messages/own/jobs'

/** What was taken from the phone's library, as far as the phone tells of it. */
interface PickedAsset {
  uri: string
  kind: 'image' | 'video'
  mimeType?: string
  fileName?: string
  /** In bytes. */
  fileSize?: number
  width?: number
  height?: number
  /** In seconds. */
  duration?: number
}

/**
 * A duration makes a film of a file even when its mime doesn't say so. Milliseconds become
 * seconds, 12500 to 12.5, and an empty mime or a size of 0 becomes undefined.
 */
export function assetOf({path, mime, size, width, height, duration}: MediaFile): PickedAsset {
  return {
    uri: path,
    kind: mime.startsWith('video/') || duration !== undefined ? 'video' : 'image',
    mimeType: mime || undefined,
    fileSize: size || undefined,
    width,
    height,
    duration: duration === undefined ? undefined : duration / 1000,
  }
}

/** A size that the phone doesn't know is not held against it. */
export const isTooLarge = ({kind, fileSize}: PickedAsset): boolean =>
  !!fileSize && fileSize > CHAT_UPLOAD_LIMITS[kind]

const DEFAULTS = {
  image: {mimeType: 'image/jpeg', fileName: 'photo.jpg', aspectRatio: 1},
  video: {mimeType: 'video/mp4', fileName: 'video.mp4', aspectRatio: 1.78},
}

/**
 * A missing or zero side gives the usual ratio instead of a division by zero. Only a film carries
 * a duration, which is 0 when unknown.
 */
export function stage(asset: PickedAsset): Staged {
  const {uri, kind, mimeType, fileName, fileSize, width, height, duration} = asset
  const usual = DEFAULTS[kind]
  const params: MediaParams = {
    uri,
    mimeType: mimeType || usual.mimeType,
    fileName: fileName || usual.fileName,
    size: fileSize,
    aspectRatio: width && height ? width / height : usual.aspectRatio,
  }
  return {type: kind, params: kind === 'video' ? {...params, duration: duration ?? 0} : params}
}
