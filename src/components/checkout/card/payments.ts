import {
  type BasketPurchase,
  createBulkCheckout,
  createCheckoutSession,
  type ProductPurchase,
} from '@/lib/api/mirvak/commerce/basket'
import {createCardOrders} from './card-orders'

export const productPayments = createCardOrders<ProductPurchase>('product', purchase =>
  createCheckoutSession(purchase),
)

export const basketPayments = createCardOrders<BasketPurchase>('basket', purchase =>
  createBulkCheckout(purchase),
)
