import type {ProductPurchase} from '@/lib/orders/api/basket'
import type {PaymentMethod} from '@/lib/trade/api/types'
import type {Price} from '@/state/orders/checkout/price'
import type {WantedBefore} from './variants/useWanted'

/** Where a product is ordered, as far as its order differs by that. */
export interface OrderPlace {
  /** What the order says of the place, by how it is paid. */
  extras: Record<PaymentMethod, Partial<ProductPurchase>>
  /** Fails with a `PriceChangedError` unless the product still costs what its buyer has seen. */
  check: (seen: Price & {variantId?: string}) => Promise<unknown>
  /** What the place shows by now is to be changed. */
  onPriceChanged?: (now: Price) => void
  /**
   * Whoever has ordered stays there. Without it, the app leads them to their order. `isEarlier`: it was an earlier
   * press, and they have been told.
   */
  onOrdered?: (isEarlier?: boolean) => void
  /** What is typed of the address serves another order, too. */
  keepsAddress?: boolean
  /** What the buyer has told before of what they want. */
  before?: WantedBefore
}
