import {nextTid} from '@/atproto/ids/tid'
import {POST_IMG_MAX} from '@/lib/constants'
import {compressIfNeeded} from '@/lib/media/manip'

interface File {
  path: string
  width: number
  height: number
  mime: string
  /** In bytes, where it is known. */
  size?: number
}

/** A picture of a post that is being written. */
export interface ComposerImage {
  source: File & {id: string}
  /** What became of it by cropping: this is what is shown and sent. */
  transformed?: Omit<File, 'mime'>
  alt: string
  /** The name under which a draft keeps it. */
  localRefPath?: string
}

const imageOf = (file: File, alt = ''): ComposerImage => ({source: {...file, id: nextTid()}, alt})

interface InitialImage {
  uri: string
  width: number
  height: number
  altText?: string
}

export const createInitialImages = (images: readonly InitialImage[]): ComposerImage[] =>
  images.map(({uri, width, height, altText}) =>
    imageOf({path: uri, width, height, mime: 'image/jpeg'}, altText),
  )

export const createComposerImage = async (file: File): Promise<ComposerImage> => imageOf(file)

/** What every client can show. Anything else is sent as a JPEG. */
const COMMON = /^image\/(jpeg|png|webp|gif)$/

/** The file that is sent: small enough for a post, in a form that everybody can see. */
export async function compressImage({source, transformed}: ComposerImage): Promise<File> {
  const {path, width, height, size = 0} = transformed ?? source
  const mime = transformed ? 'image/jpeg' : source.mime
  const known = COMMON.test(mime) ? size : 0
  return compressIfNeeded({path, width, height, mime, size: known}, POST_IMG_MAX.size)
}
