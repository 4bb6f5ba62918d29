import {useLingui} from '@lingui/react/macro'
import type {ShippingAddress, StoreProfile} from '@/lib/api/mirvak/commerce/types'

/**
 * Payment by card needs a processor's key, and this build has none. So no shop offers it, and whoever
 * asks all the same is told how else to pay.
 */
export const isCardSurfaceEnabled = (_store?: StoreProfile | null) => false

function useNotConfigured() {
  const {t} = useLingui()
  return t`Card payments aren't available right now. You can pay with cash on delivery instead.`
}

interface Purchase {
  shippingAddress: Partial<ShippingAddress>
  source: string
  attributionUri?: string
  attributionSource?: string
}

export interface ProductPurchase extends Purchase {
  productId: string
  quantity: number
  variantId?: string
}

interface Outcome {
  onError?: (message: string) => void
  onSuccess?: () => void
}

/** The card checkout of one product. It tells of the outcome through its options. */
export function usePaymentSheet({onError}: Outcome = {}) {
  const message = useNotConfigured()
  return {
    checkout: async (_purchase: ProductPurchase) => onError?.(message),
  }
}

export interface BasketPurchase extends Purchase {
  basketItemIds: string[]
  discountCode?: string
  shippingRateId?: string
  shippingCost: number
  taxAmount: number
  taxRate: number
  buyerEmail?: string
}

export interface BasketPayment {
  success: boolean
  /** "cancelled" when the buyer closed the card sheet, else words for the buyer. */
  error?: string
  orderIds?: string[]
  orderId?: string
}

/** The card checkout of a basket. */
export function useBulkPaymentSheet() {
  const message = useNotConfigured()
  return {
    bulkCheckout: async (_purchase: BasketPurchase): Promise<BasketPayment> => ({
      success: false,
      error: message,
    }),
  }
}
