import {downloadToCache} from '@/platform/cached-files'
import {dropImage, encodeImage, type ImageFile, readImage} from '@/platform/photos'
import {safeDeleteAsync} from './safe-delete'

/** A picture of a post at most, its file in bytes. */
export const POST_IMG_MAX = {width: 2000, height: 2000, size: 1_000_000}

/** A picture within the measures of a post's, in its own proportions. */
export function getResizedDimensions({width, height}: {width: number; height: number}) {
  const scale = Math.min(1, POST_IMG_MAX.width / width, POST_IMG_MAX.height / height)
  return {width: Math.round(width * scale), height: Math.round(height * scale)}
}

/** The picture in a file smaller than the limit: itself if it fits, else a JPEG that does. */
export const compressIfNeeded = async (image: ImageFile, limit: number): Promise<ImageFile> =>
  image.size > 0 && image.size < limit ? image : compress(image, limit)

/** A JPEG of the best quality that fits. Seven trials find that among a hundred. */
async function compress(image: ImageFile, limit: number): Promise<ImageFile> {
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

let downloads = 0

/** A picture of the web for as long as `use` needs its file. */
export async function withDownload<T>(
  {uri, timeout, extension = 'jpg'}: {uri: string; timeout: number; extension?: string},
  use: (file: string) => Promise<T>,
): Promise<T> {
  const path = `pictures/${Date.now()}-${++downloads}.${extension}`
  try {
    return await use(await downloadImage(uri, path, timeout))
  } finally {
    await safeDeleteAsync(path)
  }
}

/** Fails, and stops the download, when it takes longer than `timeout`, in milliseconds. */
export async function downloadImage(uri: string, path: string, timeout: number): Promise<string> {
  const control = new AbortController()
  const timer = setTimeout(
    () => control.abort(new Error('Failed to download image - timed out')),
    timeout,
  )
  try {
    return await downloadToCache(uri, path, undefined, control.signal)
  } finally {
    clearTimeout(timer)
  }
}

interface ResizeOptions {
  /** Of a picture on the web. */
  uri: string
  /** In bytes. */
  maxSize: number
  /** In milliseconds. */
  timeout: number
}

/** A picture of the web as a JPEG below a size; nothing for what is no address. */
export async function downloadAndResize({
  uri,
  maxSize,
  timeout,
}: ResizeOptions): Promise<ImageFile | undefined> {
  if (!URL.canParse(uri)) return
  const extension = new URL(uri).pathname.split('.').at(-1) === 'png' ? 'png' : 'jpeg'
  return withDownload({uri, timeout, extension}, async file =>
    compress(await readImage(file), maxSize),
  )
}
