import {dropImage, encodeImage, type ImageFile} from '@/platform/photos'
import {POST_IMG_MAX} from '../constants'

/** A picture within the measures of a post's, in its own proportions. */
export function getResizedDimensions({width, height}: {width: number; height: number}) {
  const scale = Math.min(1, POST_IMG_MAX.width / width, POST_IMG_MAX.height / height)
  return {width: Math.round(width * scale), height: Math.round(height * scale)}
}

/**
 * The picture in a file smaller than the limit: itself if it fits, else a JPEG of the best quality
 * that does. Seven trials find that among a hundred.
 */
export async function compressIfNeeded(image: ImageFile, limit: number): Promise<ImageFile> {
  if (image.size > 0 && image.size < limit) return image
  const {width} = getResizedDimensions(image)
  let best: ImageFile | undefined
  let fits = 0
  let tooLarge = 101
  while (tooLarge - fits > 1) {
    const quality = Math.round((tooLarge + fits) / 2)
    const trial = await encodeImage(image.path, {width, quality: quality / 100})
    if (trial.size < limit) {
      if (best) dropImage(best.path)
      best = trial
      fits = quality
    } else {
      dropImage(trial.path)
      tooLarge = quality
    }
  }
  if (best) return best
  throw new Error(
    `This image is too big! We couldn't compress it down to ${Math.trunc(limit)} bytes`,
  )
}
