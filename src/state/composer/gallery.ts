import {nextTid} from '@/atproto/ids/tid'
import {compressIfNeeded, getResizedDimensions, POST_IMG_MAX} from '@/lib/media/manip'
import {dropImage, encodeImage, readImage} from '@/platform/photos'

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
  /** The phone has cleared its file away: its writer decides what becomes of the post. */
  isLost?: boolean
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

/** A picture that only its address is known of. */
export const pasteImage = async (uri: string): Promise<ComposerImage> =>
  imageOf(await readImage(uri))

/** The file that is sent: small enough for a post, in a form that everybody can see. */
export async function compressImage({source, transformed}: ComposerImage): Promise<File> {
  const limit = POST_IMG_MAX.size
  // It would no longer move.
  const isMoving = !transformed && source.mime === 'image/gif'
  if (isMoving) return compressIfNeeded({...source, size: source.size ?? 0}, limit)
  // Anything else is encoded anew even where it is small: its own file can tell where it was taken.
  const image = {...source, mime: 'image/jpeg', ...transformed}
  const {width} = getResizedDimensions(image)
  const mime = transformed ? 'image/jpeg' : drawingOf(source.mime)
  const made = await encodeImage(image.path, {width, quality: 0.92, mime})
  if (made.size < limit) return made
  dropImage(made.path)
  return compressIfNeeded({...image, size: 0}, limit)
}

/** Drawings keep their form, and with it their sharp edges and clear grounds. */
const drawingOf = (mime: string) =>
  mime === 'image/png' || mime === 'image/webp' ? mime : 'image/jpeg'
