import {useLingui} from '@lingui/react/macro'
import {whileSamePerson} from '@/base/account-scope'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {PhotoPermissionError, pickPhoto} from '@/lib/media/picker'
import {announce} from '@/platform/accessibility'

/** Runs one choice of a photo at a time, hands its address on, and tells the user when it fails. Who can't see it hears that it is there. */
export function usePicked(onPicked: (url: string) => unknown) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const run = (choose: () => Promise<string | null>) =>
    once(async () => {
      const isSame = whileSamePerson()
      try {
        const url = await choose()
        if (!url || !isSame()) return
        announce(t`The photo is uploaded`)
        await onPicked(url)
      } catch (error) {
        const text =
          error instanceof PhotoPermissionError
            ? t`Allow access to your photos and camera in the phone’s settings.`
            : t`The photo could not be added. Please try again.`
        Toast.showError(error, text)
      }
    })
  return {isBusy, run}
}

/** Gives what lets the user take or choose a photo. */
export function usePickPhoto(onPicked: (url: string) => unknown, shape?: [number, number]) {
  const {isBusy, run} = usePicked(onPicked)
  return {isBusy, pick: (source: 'camera' | 'library') => run(() => pickPhoto(source, shape))}
}
