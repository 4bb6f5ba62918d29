import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {isCancelledError} from '@/lib/errors/kinds'
import {requestCameraPermission, takeStill} from '@/platform/camera'
import {
  dropImage,
  encodeImage,
  type ImageFile,
  pickImages,
  requestPhotosPermission,
} from '@/platform/photos'
import {openCropper} from './cropper'

/** The user does not let the app see photos or take them. */
export class PhotoPermissionError extends Error {
  override name = 'PhotoPermissionError'

  constructor() {
    super('permission')
  }
}

/** A photo of the phone's own camera. Rejects when it is closed without one. */
export async function openCamera({quality = 1} = {}): Promise<ImageFile> {
  const taken = await takeStill(quality)
  if (!taken) throw new Error('Camera was closed before taking a photo')
  return taken
}

const WIDEST = 1600
const QUALITY = 0.85

/**
 * Lets the user take or choose a photo and crop it, and gives its address among the backend's pictures;
 * null when they change their mind.
 */
export async function pickPhoto(
  source: 'camera' | 'library',
  [width, height]: [number, number] = [16, 9],
  mostWide = WIDEST,
): Promise<string | null> {
  const isCamera = source === 'camera'
  const isAllowed = isCamera
    ? await requestCameraPermission()
    : (await requestPhotosPermission()) === 'granted'
  if (!isAllowed) throw new PhotoPermissionError()
  const photo = isCamera ? await takeStill(QUALITY) : (await pickImages(1))[0]
  if (!photo) return null
  const cropped = await openCropper({imageUri: photo.path, aspectRatio: width / height}).catch(
    error => {
      if (!isCancelledError(error)) throw error
    },
  )
  if (!cropped) return null
  const widest = Math.min(cropped.width || mostWide, mostWide)
  const made = await encodeImage(cropped.path, {width: widest, quality: QUALITY})
  dropImage(cropped.path)
  try {
    return (await uploadProductImage(made.path, {mimeType: 'image/jpeg'})).full || null
  } finally {
    dropImage(made.path)
  }
}
