import {logger} from '@/logger'
import {openAppSettings} from '@/platform/app-settings'
import {requestCameraPermission} from '@/platform/camera'
import {showNotice} from '@/state/shell/notices'

/** What people are told when the camera can't be used. The caller translates it. */
export interface CameraWords {
  title: string
  body: string
  openSettings: string
  /** Without it, the library is not offered in the camera's place. */
  gallery?: string
  notNow: string
  failedTitle: string
  failedBody: string
}

export type PhotoSource = 'camera' | 'gallery'

/** Whether the camera may be used, or what takes its place; nothing when the user leaves it. */
export async function askCameraOrGallery(words: CameraWords): Promise<PhotoSource | undefined> {
  try {
    if (await requestCameraPermission()) return 'camera'
  } catch (error) {
    logger.warn('Mirvak: the camera question failed', {safeMessage: String(error)})
    return
  }
  const {title, body, openSettings, gallery, notNow} = words
  const answer = await showNotice({
    title,
    body,
    actions: [
      {key: 'settings', label: openSettings, tone: 'strong'},
      ...(gallery ? [{key: 'gallery', label: gallery}] : []),
      {key: 'later', label: notNow},
    ],
  })
  if (answer === 'settings') await openAppSettings()
  return answer === 'gallery' ? 'gallery' : undefined
}

/** The same where the library has a button of its own: its words lack `gallery`. */
export const askCameraForShop = async (words: CameraWords) =>
  (await askCameraOrGallery(words)) === 'camera'
