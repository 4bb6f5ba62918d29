import {isCancelledError} from '@/lib/errors/kinds'
import {openCropper} from '@/lib/media/cropper'
import {compressIfNeeded} from '@/lib/media/manip'
import {logger} from '@/logger'
import {type ImageFile, pickImages, requestPhotosPermission} from '@/platform/photos'

const MOST_BYTES = 1_000_000
const SUPPORTED = /^image\/.*(jpeg|jpg|png)$/

/** Lets the user take a photo from the library and crop it. "unsupported" when it is no JPEG or PNG. */
export async function pickAvatar(): Promise<ImageFile | 'unsupported' | undefined> {
  if ((await requestPhotosPermission()) !== 'granted') return undefined
  const [picked] = await pickImages(1)
  if (!picked) return undefined
  if (!SUPPORTED.test(picked.mime)) return 'unsupported'
  return compressIfNeeded(await crop(picked), MOST_BYTES)
}

/** Without the cropper's answer, the whole photo serves. */
async function crop(image: ImageFile): Promise<ImageFile> {
  try {
    return await openCropper({imageUri: image.path, shape: 'circle', aspectRatio: 1})
  } catch (error) {
    if (!isCancelledError(error)) {
      logger.error('Failed to crop avatar in onboarding', {error})
    }
    return image
  }
}
