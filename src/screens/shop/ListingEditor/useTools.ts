/*
 * Ties the editor's photo work to the device and the app: picking, uploading, drafting a text from
 * photos and showing errors. The editor gets these as plain functions.
 */
import {useCameraWords} from '@/components/photos/useCameraWords'
import * as Toast from '@/components/Toast'
import {draftListingFromPhotos} from '@/state/assistant/list-it'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {takeListingPhotos, uploadListingPhoto} from '@/state/shop/seller/listing-photos'
import type {Tools} from './editor-state'

/**
 * For a language outside this list the `language` key is left out of the request.
 */
const WRITTEN_LANGUAGES = ['en', 'fr', 'ar']

/** What the editor needs for photos: the camera, the library, the shop's pictures and the assistant. */
export function useTools(): Tools {
  const words = useCameraWords()
  return {
    take: (source, limit) => takeListingPhotos(source, limit, words),
    upload: uploadListingPhoto,
    draft(photos, begin) {
      const language = resolveAppLanguageCode()
      // `begin` runs when `prepare` is called, not at the moment `draft` is.
      return draftListingFromPhotos({
        prepare: async () => {
          begin()
          return photos
        },
        ...(WRITTEN_LANGUAGES.includes(language) && {language}),
      })
    },
    complain: text => Toast.show(text, {type: 'error'}),
  }
}
