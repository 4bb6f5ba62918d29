import {useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {isRecommendedBy} from '@/lib/shop/market/affiliate'
import {useSession} from '@/state/session'
import {useProductByPostUri} from '@/state/shop/queries/product-by-post'
import {AffiliateEarningsBadge, OwnProductBadge} from './badges'
import {ProductBuyBarInner} from './ProductBuyBarInner'

/** Under a post that sells something: the way to buy it, or what it means to whoever offers it. */
export function ProductBuyBar({post}: {post: PostView}) {
  const did = useSession().currentAccount?.did
  const {data: product} = useProductByPostUri(post.uri)
  const [loading, setLoading] = useState(false)
  if (product?.status !== 'active') return null
  if (isRecommendedBy(product, did)) return <AffiliateEarningsBadge product={product} />
  if (product.sellerDid === did) return <OwnProductBadge product={product} />
  return (
    <ProductBuyBarInner
      product={product}
      loading={loading}
      setLoading={setLoading}
      attributionUri={post.uri}
    />
  )
}
