import {useLingui} from '@lingui/react/macro'
import type {CameraWords} from '@/state/device/ask-camera'

/** What is said when photos can't be taken. */
export function useCameraWords(): CameraWords {
  const {t} = useLingui()
  return {
    title: t`The camera is off for Mirvak`,
    body: t`Allow it in the settings, and take your photos right here.`,
    openSettings: t`Open the settings`,
    gallery: t`Choose photos`,
    notNow: t`Not now`,
    failedTitle: t`The camera does not open`,
    failedBody: t`Another app may be using it. You can choose photos that you have already.`,
  }
}
