import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {cleanError} from '@/lib/errors/texts'
import {saveImageToMediaLibrary, shareImageModal} from '@/lib/media/save-image'
import {requestSavePermission} from '@/platform/photo-library'

/** Whether pictures may be put among those of the phone. A refusal is told. */
export function useMaySaveImages() {
  const {t} = useLingui()
  return async () => {
    const isAllowed = (await requestSavePermission()) === 'granted'
    if (!isAllowed) Toast.show(t`Allow Mirvak to save photos to keep this.`, {type: 'error'})
    return isAllowed
  }
}

/** Saves a picture by its address, and tells how it went. */
export function useSaveImageToMediaLibrary() {
  const {t} = useLingui()
  const maySave = useMaySaveImages()
  return async (uri: string) => {
    if (!(await maySave())) return
    try {
      await saveImageToMediaLibrary({uri})
      Toast.show(t`Picture saved`)
    } catch (error) {
      const reason = cleanError(error)
      Toast.showError(error, t`The picture could not be saved: ${reason}`)
    }
  }
}

/** Hands a picture to another app. Only a failure is told. */
export function useShareImage() {
  const {t} = useLingui()
  return async (uri: string) => {
    try {
      await shareImageModal({uri})
    } catch (error) {
      Toast.showError(error, t`The picture could not be shared.`)
    }
  }
}
