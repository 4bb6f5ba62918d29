import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/components/controls/useOnce'
import * as Toast from '@/components/Toast'
import {PhotoPermissionError, pickPhoto} from '@/lib/media/picker'

/** Gives what lets the user take or choose a photo, one at a time, and tells them when it fails. */
export function usePickPhoto(
  onPicked: (url: string) => unknown,
  shape?: [number, number],
  mostWide?: number,
) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const pick = (source: 'camera' | 'library') =>
    once(async () => {
      try {
        const url = await pickPhoto(source, shape, mostWide)
        if (url) await onPicked(url)
      } catch (error) {
        const text =
          error instanceof PhotoPermissionError
            ? t`Allow access to your photos and camera in the phone’s settings.`
            : t`The photo could not be added. Please try again.`
        Toast.showError(error, text)
      }
    })
  return {isBusy, pick}
}
