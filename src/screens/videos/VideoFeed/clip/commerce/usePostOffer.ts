import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {isRecommendedBy} from '@/lib/shop/market/affiliate'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useServiceByPostUri} from '@/state/bookings/queries/services/by-post'
import {useSession} from '@/state/session'
import {useProductByPostUri} from '@/state/shop/queries/product-by-post'
import {setVideoStripOffer, useOwnsVideoStrip} from '@/state/videos/video-strip/strip'
import {openOffer, type PostOffer} from './offer'

/** The product wins over the service; both are looked up side by side. */
function offeredBy(
  product: CommerceProduct | null | undefined,
  service: Service | null | undefined,
) {
  if (product?.status === 'active') return {kind: 'product', listing: product} as const
  if (service?.status === 'active') return {kind: 'service', listing: service} as const
}

/** What a clip's post offers, and the way there. While the clip is in front, its bar knows the offer, too. */
export function usePostOffer(postUri: string | undefined, asks = true) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const {data: product, isPlaceholderData, isFetching} = useProductByPostUri(postUri, asks)
  const {data: service} = useServiceByPostUri(postUri, asks && !product)
  const isInFront = useOwnsVideoStrip(postUri)
  // A pill that turns into another one would take the finger to the wrong page.
  const offered = isPlaceholderData && isFetching ? undefined : offeredBy(product, service)
  const listing = offered?.listing
  const isRecommended = !!listing && isRecommendedBy(listing, did)
  const take =
    offered?.kind === 'service' ? t({message: 'Book', context: 'To reserve a time'}) : t`Buy`
  const price = offered?.kind === 'service' ? fixedPriceOf(offered.listing) : offered?.listing.price
  const offer: PostOffer | undefined = listing && {
    kind: offered.kind,
    listingId: listing.id,
    title: listing.title,
    price: price === 0 ? t`Free` : (price ?? t`On request`),
    currency: listing.currency ?? '',
    verb: isRecommended ? t`You earn` : listing.sellerDid === did ? t`Open` : take,
    attributionUri: postUri,
    isRecommended,
  }
  useEffect(() => {
    if (isInFront) setVideoStripOffer(postUri, offer)
  }, [isInFront, postUri, offer])
  return {offer, press: () => offer && openOffer(offer)}
}
