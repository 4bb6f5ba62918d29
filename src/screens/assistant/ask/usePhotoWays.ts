import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnce} from '@/base/once'
import {useCameraWords} from '@/components/photos/useCameraWords'
import * as Toast from '@/components/Toast'
import {MOST_LISTING_PHOTOS, MOST_SETUP_PHOTOS} from '@/lib/assistant/limits'
import {ensureCloudConsent} from '@/state/assistant/consent'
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
  /** Photos are sent as soon as they are chosen: whether they may be is asked before. */
  const chooseForSetup = async (source: 'camera' | 'gallery') =>
    (await ensureCloudConsent()) ? pick(source, MOST_SETUP_PHOTOS) : []
  const setupPhotos = async (source: 'camera' | 'gallery') =>
    talk.sendSetupPhotos(await chooseForSetup(source))
  const openShop = async () => {
    const chosen = await chooseForSetup('gallery')
    // A second press has joined the first one's choice.
    if (!chosen.length || talk.isBusy()) return
    talk.startSetup()
    await talk.sendSetupPhotos(chosen)
  }
  return {
    setupPhotos: (source: 'camera' | 'gallery') => void setupPhotos(source),
    /** Who sells nothing yet begins a shop with them. */
    forListing() {
      if (role === 'new') void openShop()
      else void talk.photoListing(t`Something to sell`, () => pick('gallery', MOST_LISTING_PHOTOS))
    },
  }
}
