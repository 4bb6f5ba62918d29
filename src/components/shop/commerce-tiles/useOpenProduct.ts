import {useQueryClient} from '@tanstack/react-query'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {PRODUCT} from '@/state/shop/queries/products'

/** Opens the page of a product, which begins with what its tile knew. */
export function useOpenProduct(source: string) {
  const navigation = useNavigationDeduped()
  const queryClient = useQueryClient()
  return (productId: string, known?: CommerceProduct) => {
    const queryKey = [PRODUCT, productId]
    // A tile's record may lack what the page tells: it is asked for all the same.
    if (known && !queryClient.getQueryData(queryKey)) {
      queryClient.setQueryData(queryKey, known, {updatedAt: 0})
    }
    navigation.push('ProductDetail', {productId, source})
  }
}
