import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {logger} from '@/logger'
import {addToPhotoLibrary} from '@/platform/photo-library'
import {writeToFolder} from '@/platform/save-file'
import {canShareFiles, shareFile} from '@/platform/share-file'
import {downloadImage, withDownload} from './manip'
import {safeDeleteAsync} from './safe-delete'

const PATIENCE_MS = 15_000

/** Puts a picture of the network among those of the phone. */
export async function saveImageToMediaLibrary({uri}: {uri: string}): Promise<void> {
  try {
    await withDownload({uri, timeout: PATIENCE_MS}, addToPhotoLibrary)
  } catch (error) {
    logger.error('Failed to save image to media library', {message: error})
    throw error
  }
}

/** Other apps may read a file long after they were given it. */
const SHARED = 'shared-pictures'
let isCleared = false
let shared = 0

/** Hands a picture of the network to another app, where the phone has a sheet for that. */
export async function shareImageModal({uri}: {uri: string}): Promise<void> {
  if (!(await canShareFiles())) return
  // Those of the start before have served.
  if (!isCleared) await safeDeleteAsync(SHARED)
  isCleared = true
  const file = await downloadImage(uri, `${SHARED}/${Date.now()}-${++shared}.jpg`, PATIENCE_MS)
  await shareFile(file, {mimeType: 'image/jpeg', title: i18n._(msg`Share the picture`)})
}

/**
 * Writes a file into a folder that the user chooses. Tells whether it lies there. The app's own road is the
 * phone's picture library, `useSaveImageToMediaLibrary`.
 */
export async function saveToDevice(
  name: string,
  base64: string,
  mimeType: string,
): Promise<boolean> {
  try {
    return await writeToFolder({name, base64, mimeType})
  } catch (error) {
    logger.error('Error occurred while saving file', {message: error})
    return false
  }
}
