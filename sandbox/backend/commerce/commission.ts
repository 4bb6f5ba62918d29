import type {Order, Product} from '../../world/market/market'
import type {World} from '../../world/world'
import {USD_A_DIAMOND} from '../wallet/diamonds'

/** What one of them is in dollars, by which diamonds are counted. */
const DOLLARS: Record<string, number> = {EUR: 1.1, MAD: 0.1, USD: 1}

/** So many percent of a price go to whoever recommended it. */
export const commissionOf = ({price}: Pick<Product, 'price'>) => 5 + (Math.round(price) % 4) * 5

export const diamondsFor = (amount: number, currency = 'MAD') =>
  Math.round((amount * (DOLLARS[currency] ?? 1)) / USD_A_DIAMOND)

/** The same of an order, without what went back. */
export function commissionIn({market}: World, order: Order) {
  const {productId = '', total, refunded = 0} = order
  const product = market.products.get(productId) ?? {price: total}
  return ((total - refunded) * commissionOf(product)) / 100
}
