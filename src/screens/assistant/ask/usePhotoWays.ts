import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnce} from '@/base/once'
import * as Toast from '@/components/Toast'
import {MOST_LISTING_PHOTOS, MOST_SETUP_PHOTOS} from '@/lib/assistant/limits'
import {useCameraWords} from '@/screens/shop/ListingEditor/useTools'
import type {SellerRole} from '@/state/assistant/talk/seller-role'
import type {Talk} from '@/state/assistant/talk/talk'
import {takeListingPhotos} from '@/state/shop/seller/listing-photos'

/** What photos can begin here. */
export function usePhotoWays(talk: Talk, role: SellerRole) {
  const {t} = useLingui()
  const words = useCameraWords()
  const [take] = useState(() => createOnce(takeListingPhotos))
  const pick = (source: 'camera' | 'gallery', limit: number) =>
    take(source, limit, words).catch(error => {
      Toast.showError(error)
      return []
    })
  const setupPhotos = async (source: 'camera' | 'gallery') =>
    talk.sendSetupPhotos(await pick(source, MOST_SETUP_PHOTOS))
  return {
    setupPhotos: (source: 'camera' | 'gallery') => void setupPhotos(source),
    /** Who sells nothing yet begins a shop with them. */
    forListing() {
      if (role === 'new') {
        talk.startSetup()
        void setupPhotos('gallery')
      } else
        void talk.photoListing(t`Something to sell`, () => pick('gallery', MOST_LISTING_PHOTOS))
    },
  }
}
