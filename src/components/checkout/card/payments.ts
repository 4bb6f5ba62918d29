import {
  type BasketPurchase,
  createBulkCheckout,
  createCheckoutSession,
  type ProductPurchase,
} from '@/lib/api/mirvak/commerce/basket'
import {createCardOrders} from './card-orders'

export const productPayments = createCardOrders<ProductPurchase>(
  'card orders of products',
  purchase => createCheckoutSession(purchase),
)

export const basketPayments = createCardOrders<BasketPurchase>(
  'card orders of the basket',
  purchase => createBulkCheckout(purchase),
)
