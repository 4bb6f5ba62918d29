import {randomBytes} from '@/platform/random'
import {mimeToExt} from '@/state/video-editor/video-upload/mime'

const SIGNS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_'

const newId = () => Array.from(randomBytes(21), byte => SIGNS[byte & 63]).join('')

export const newImagePath = () => `image:${newId()}`
export const newVideoPath = (mimeType: string) =>
  `video:${mimeType}:${newId()}.${mimeToExt(mimeType)}`

export function mimeTypeOfPath(path: string): string {
  const pieces = path.split(':')
  return pieces.length > 2 && pieces[1]!.includes('/') ? pieces[1]! : 'video/mp4'
}

/** Drafts come from the network: any other name could lead out of the folder, or to all of it. */
export const isMediaPath = (path: unknown): path is string =>
  typeof path === 'string' &&
  /^(image:[\w-]{1,64}|video:([a-z]+\/[\w+-]+:)?[\w-]{1,64}(\.[a-z\d]{1,5})?)$/.test(path)
