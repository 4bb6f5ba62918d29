import {timeout} from '@/lib/async/wait'
import {logger} from '@/logger'
import {downloadToCache, removeCached} from '@/platform/cached-files'
import {addToPhotoLibrary} from '@/platform/photo-library'

const DOWNLOAD_MS = 15_000

let saved = 0

/** Puts a picture of the network among those of the phone. */
export async function saveImageToMediaLibrary({uri}: {uri: string}): Promise<void> {
  const path = `saved/${Date.now()}-${++saved}.jpg`
  const tooLate = timeout(DOWNLOAD_MS).then(() => {
    throw new Error('Failed to download image - timed out')
  })
  try {
    await addToPhotoLibrary(await Promise.race([downloadToCache(uri, path), tooLate]))
  } catch (error) {
    logger.error('Failed to save image to media library', {message: error})
    throw error
  } finally {
    await removeCached(path).catch(() => undefined)
  }
}
