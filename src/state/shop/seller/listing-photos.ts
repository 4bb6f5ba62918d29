import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {logger} from '@/logger'
import {takeStill} from '@/platform/camera'
import {dropImage, encodeImage, pickMedia} from '@/platform/photos'
import {askCameraOrGallery, type CameraWords, type PhotoSource} from '@/state/device/ask-camera'
import {showNotice} from '@/state/shell/notices'

/** A photo on this phone. */
export interface Shot {
  uri: string
  /** In pixels. */
  width?: number
}

const QUALITY = 0.85

/** The photos that the seller takes or picks: up to `limit`, none when they change their mind. */
export async function takeListingPhotos(
  source: PhotoSource,
  limit: number,
  words: CameraWords,
): Promise<Shot[]> {
  if (limit <= 0) return []
  const from = source === 'camera' ? await askCameraOrGallery(words) : source
  if (!from) return []
  if (from === 'camera') {
    try {
      const taken = await takeStill(QUALITY)
      return taken ? [{uri: taken.path, width: taken.width}] : []
    } catch (error) {
      logger.warn('Mirvak: the camera did not open', {safeMessage: String(error)})
      if (!(await wantsLibrary(words))) return []
    }
  }
  const picked = await pickMedia({kinds: ['images'], selectionLimit: limit, quality: QUALITY})
  return picked.slice(0, limit).map(({path, width}) => ({uri: path, width}))
}

async function wantsLibrary({failedTitle, failedBody, gallery, notNow}: CameraWords) {
  const answer = await showNotice({
    title: failedTitle,
    body: failedBody,
    actions: [
      ...(gallery ? [{key: 'gallery', label: gallery, tone: 'strong'} as const] : []),
      {key: 'later', label: notNow},
    ],
  })
  return answer === 'gallery'
}

const WIDEST = 1600

/** Sends a photo to the shop's pictures, no larger than screens need it, and gives its address. */
export async function uploadListingPhoto({uri, width}: Shot): Promise<string> {
  const file = await encodeImage(uri, {width: Math.min(width || WIDEST, WIDEST), quality: 0.8})
  try {
    const {full} = await uploadProductImage(file.path, {mimeType: 'image/jpeg'})
    if (full) return full
  } finally {
    dropImage(file.path)
  }
  throw new Error('The photo was not kept')
}
