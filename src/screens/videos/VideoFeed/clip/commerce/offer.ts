import {openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {clearForHubPages} from '@/state/messages/inbox-island/stage'
import {pushHubPage} from '@/state/shell/hub/entries'
import {closeVideoLightbox, parkVideoLightbox} from '@/state/videos/lightbox'
import {clipNavigate, clipPush} from '@/state/videos/video-strip/clip-navigation'
import type {VideoStripOffer} from '@/state/videos/video-strip/strip'

/** What can be had by way of a post. */
export interface PostOffer extends VideoStripOffer {
  kind: 'product' | 'service' | 'ride'
  listingId?: string
  /** The post that sells it. */
  attributionUri?: string
  /** The viewer earns a share of what it sells. */
  isRecommended?: boolean
}

const SOURCE = 'post'

/** Opens the page of an offer, over the clip that makes it. */
export function openOffer({kind, listingId, attributionUri, isRecommended}: PostOffer) {
  if (isRecommended) {
    parkVideoLightbox()
    return clipNavigate('AffiliateEarnings')
  }
  if (kind === 'ride') {
    closeVideoLightbox()
    clearForHubPages()
    openSpineInbox()
    return pushHubPage({name: 'ride'})
  }
  if (!listingId) return
  parkVideoLightbox()
  if (kind === 'service') clipPush('ServiceDetail', {serviceId: listingId, source: SOURCE})
  else {
    clipPush('ProductDetail', {
      productId: listingId,
      attributionUri,
      attributionType: SOURCE,
      source: SOURCE,
    })
  }
}
