import {useQueryClient} from '@tanstack/react-query'
import {kindOf} from '@/lib/errors/kinds'
import {getLiveShoppingPins} from '@/lib/live/api/live-shopping'
import {getProduct, getProductVariants} from '@/lib/shop/api/products'
import {type Price, PriceChangedError} from '@/state/orders/checkout/price'
import {PRODUCT_VARIANTS} from '@/state/shop/queries/products'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {liveShoppingPins, livePurchaseEvents} = COMMERCE_QUERY_KEYS

/** What the things cost that are pinned to a live. */
export function useLivePrices(streamId: string) {
  const queryClient = useQueryClient()

  /** What the room itself says: a flash sale can end while its buyer chooses. */
  const priceNow = async (id: string, variantId?: string) => {
    if (variantId) {
      const queryKey = [PRODUCT_VARIANTS, id]
      const queryFn = () => getProductVariants(id)
      const variants = await queryClient.fetchQuery({queryKey, queryFn})
      const own = variants.find(variant => variant.id === variantId)?.price
      if (typeof own === 'number') return own
    }
    const pins = await queryClient
      .fetchQuery({
        queryKey: [liveShoppingPins, streamId],
        queryFn: () => getLiveShoppingPins(streamId),
      })
      .catch(error => {
        // Of a live that is over, or that its viewer was removed from, there may be none left.
        if (kindOf(error) !== 'refused') throw error
      })
    const pin = pins?.find(({productId}) => productId === id)
    return pin?.price ?? (await getProduct(id)).price
  }
  return {
    /** Fails with a `PriceChangedError` unless a product still costs what its buyer has seen. */
    async check(id: string, {price, currency, variantId}: Price & {variantId?: string}) {
      const now = await priceNow(id, variantId)
      if (now !== price) throw new PriceChangedError({price: now, currency})
    },
    /** One was ordered: the room tells of it. */
    sold() {
      void refresh(queryClient, [
        [livePurchaseEvents, streamId],
        [liveShoppingPins, streamId],
      ])
    },
  }
}
