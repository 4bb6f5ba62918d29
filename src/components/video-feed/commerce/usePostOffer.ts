/*
 * Turns the product tied to a clip's post into an offer for the viewer, and shares it with the
 * video strip while that clip owns it.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {isRecommendedBy} from '@/lib/market/affiliate'
import {useProductByPostUri} from '@/state/queries/commerce/product-by-post'
import {useSession} from '@/state/session'
import {setVideoStripOffer, useOwnsVideoStrip} from '@/state/shell/video-strip/strip'
import {openOffer, type PostOffer} from './offer'

/** What a clip's post sells, and the way there. While the clip is in front, its bar knows the offer, too. */
export function usePostOffer(postUri: string | undefined, asks = true) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const {data: product} = useProductByPostUri(postUri, asks)
  const isInFront = useOwnsVideoStrip(postUri)
  // Decides the verb first: someone who recommends the product reads that they earn, a seller
  // opens it, and others buy.
  const isRecommended = !!product && isRecommendedBy(product, did)
  const offer: PostOffer | undefined =
    product?.status === 'active'
      ? {
          kind: 'product',
          listingId: product.id,
          title: product.title,
          price: product.price,
          currency: product.currency,
          verb: isRecommended ? t`You earn` : product.sellerDid === did ? t`Open` : t`Buy`,
          attributionUri: postUri,
          isRecommended,
        }
      : undefined
  // An undefined offer is passed on, too, so a clip that sells nothing leaves no earlier offer
  // standing.
  useEffect(() => {
    if (isInFront) setVideoStripOffer(postUri, offer)
  }, [isInFront, postUri, offer])
  return {offer, press: () => offer && openOffer(offer)}
}
