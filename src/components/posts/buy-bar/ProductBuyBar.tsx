import {useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {BarInTime} from '@/components/posts/BarInTime'
import {isRecommendedBy} from '@/lib/shop/market/affiliate'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useProductByPostUri} from '@/state/shop/queries/product-by-post'
import {AffiliateEarningsBadge, OwnProductBadge} from './badges'
import {ProductBuyBarInner} from './ProductBuyBarInner'

interface Props {
  post: Pick<PostView, 'uri'>
  /** A row of a feed. Its page has looked up its posts. */
  inFeed?: boolean
}

/** Under a post that sells something: the way to buy it, or what it means to whoever offers it. */
export function ProductBuyBar({post: {uri}, inFeed = false}: Props) {
  const answer = useProductByPostUri(uri, !inFeed)
  const product = answer.data
  return (
    <BarInTime answeredAt={inFeed && product ? answer.dataUpdatedAt : 0}>
      {product?.status === 'active' && <Bar product={product} postUri={uri} inFeed={inFeed} />}
    </BarInTime>
  )
}

interface BarProps {
  product: CommerceProduct
  postUri: string
  inFeed: boolean
}

function Bar({product, postUri, inFeed}: BarProps) {
  const did = useSession().currentAccount?.did
  const [loading, setLoading] = useState(false)
  if (isRecommendedBy(product, did)) return <AffiliateEarningsBadge product={product} />
  if (product.sellerDid === did) return <OwnProductBadge product={product} />
  return (
    <ProductBuyBarInner
      product={product}
      loading={loading}
      setLoading={setLoading}
      attributionUri={postUri}
      inFeed={inFeed}
    />
  )
}
