import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {draftListingFromPhotos} from '@/state/assistant/list-it'
import type {CameraWords} from '@/state/device/ask-camera'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {takeListingPhotos, uploadListingPhoto} from '@/state/shop/seller/listing-photos'
import type {Tools} from './editor-state'

const WRITTEN_LANGUAGES = ['en', 'fr', 'ar']

/** What is said when a seller's photos can't be taken. */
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

/** What the editor needs for photos: the camera, the library, the shop's pictures and the assistant. */
export function useTools(): Tools {
  const words = useCameraWords()
  return {
    take: (source, limit) => takeListingPhotos(source, limit, words),
    upload: uploadListingPhoto,
    draft(photos) {
      const language = resolveAppLanguageCode()
      return draftListingFromPhotos({
        prepare: async () => photos,
        ...(WRITTEN_LANGUAGES.includes(language) && {language}),
      })
    },
    complain: text => Toast.show(text, {type: 'error'}),
  }
}
