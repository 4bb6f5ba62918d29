import {beforeEach, expect, test, vi} from 'vitest'
import {isSpineInboxOpen} from '@/state/messages/inbox-island/inbox'
import {hubEntries} from '@/state/shell/hub/entries'
import {getVideoLightbox, openVideoLightbox} from '@/state/videos/lightbox'
import {openOffer, type PostOffer} from './offer'

const opened = vi.hoisted(() => vi.fn())
vi.mock('@/state/videos/video-strip/clip-navigation', () => ({
  clipPush: opened,
  clipNavigate: opened,
}))

beforeEach(() => {
  opened.mockReset()
  openVideoLightbox({
    contentType: 'video',
    sourceContext: {type: 'feedgen'},
    initialPostUri: '',
    thumbRect: null,
    thumbnailUri: null,
  })
})

const press = (offer: Partial<PostOffer>) => {
  openOffer({kind: 'product', verb: 'Buy', price: 1, currency: 'MAD', title: 'Bowl', ...offer})
  return opened.mock.lastCall
}
const attributionUri = 'at://a/post/1'

test.each<[Partial<PostOffer>, unknown[]]>([
  [
    {listingId: 'p1', attributionUri},
    ['ProductDetail', {productId: 'p1', attributionUri, attributionType: 'post', source: 'post'}],
  ],
  [{kind: 'service', listingId: 's1'}, ['ServiceDetail', {serviceId: 's1', source: 'post'}]],
  [{listingId: 'p1', isRecommended: true}, ['AffiliateEarnings']],
])('%j opens its page, and the clip waits behind it', (offer, page) => {
  expect(press(offer)).toEqual(page)
  expect(getVideoLightbox()?.isParked).toBe(true)
})

test('an offer without a listing leads nowhere, and a ride to the inbox', () => {
  expect(press({kind: 'service'})).toBeUndefined()
  expect(getVideoLightbox()?.isParked).toBe(false)
  press({kind: 'ride'})
  expect(getVideoLightbox()).toBeNull()
  expect([isSpineInboxOpen(), hubEntries().at(-1)?.route]).toEqual([true, {name: 'ride'}])
})
