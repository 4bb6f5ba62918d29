import {useIsInFeed} from '@/components/media/lightbox-post'
import {ProductBuyBar} from './ProductBuyBar'

/** Under a video in a feed: what its post sells. Where the post stands alone, its bars have it. */
export const ProductShoppingStrip = ({postUri}: {postUri: string}) =>
  useIsInFeed() && <ProductBuyBar key={postUri} post={{uri: postUri}} inFeed />
