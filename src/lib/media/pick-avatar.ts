import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {type ImageFile, pickImages, requestPhotosPermission} from '@/platform/photos'
import {pickingAsOne} from '@/platform/picking'
import {type CropperOptions, openCropper} from './cropper'
import {compressIfNeeded} from './manip'

const MOST_BYTES = 1_000_000
const SUPPORTED = /^image\/.*(jpeg|jpg|png)$/

interface Options extends Pick<CropperOptions, 'shape' | 'aspectRatio'> {
  /** Who closes the cropper takes the whole photo, in place of none. */
  wholeWhenUncropped?: boolean
  /** How a failure of the cropper is logged. */
  failure?: string
  /** The library may be opened without asking, or was asked for. */
  isAllowed?: boolean
}

/** Lets the user take a photo from the library and crop it. "unsupported" when it is no JPEG or PNG. */
export const pickAvatar = (options: Options = {}) => pickingAsOne(choose(options), undefined)

async function choose({
  shape = 'circle',
  aspectRatio = 1,
  wholeWhenUncropped = false,
  failure = 'Failed to crop a photo',
  isAllowed = false,
}: Options): Promise<ImageFile | 'unsupported' | undefined> {
  if (!isAllowed && (await requestPhotosPermission()) !== 'granted') return undefined
  const [picked] = await pickImages(1)
  if (!picked) return undefined
  if (!SUPPORTED.test(picked.mime)) return 'unsupported'
  try {
    const cropped = await openCropper({imageUri: picked.path, shape, aspectRatio})
    return await compressIfNeeded(cropped, MOST_BYTES)
  } catch (error) {
    const isClosed = isCancelledError(error)
    if (isClosed && !wholeWhenUncropped) return undefined
    // A photo that can't be cropped serves as it is.
    if (!isClosed) logger.error(failure, {error})
    // Encoded anew, however small it is: its own file can tell where it was taken.
    return compressIfNeeded({...picked, size: 0}, MOST_BYTES)
  }
}
