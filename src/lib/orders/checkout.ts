import {type Sum, sumByCurrency} from '@/lib/currency/sums'
import type {AddressField} from '@/lib/orders/address'
import {lineProblem as basketProblem, basketTotals, type LineProblem} from '@/lib/orders/basket'
import {isDigitalPurchaseBlocked} from '@/lib/orders/payment'
import type {BasketItem, DiscountCheck, ShippingRate} from '@/lib/trade/api/types'

type CheckoutProblem = LineProblem | 'ios_digital'

/** What keeps a line from being bought here and now. */
export const lineProblem = (
  line: Parameters<typeof basketProblem>[0] & {product: {deliveryMethod?: string}},
): CheckoutProblem | undefined =>
  isDigitalPurchaseBlocked(line.product.deliveryMethod) ? 'ios_digital' : basketProblem(line)

/** What can be wrong beside the fields of the address. */
type Other = 'email' | 'shipping' | 'payment'
export type CheckoutErrors = {[field in AddressField | Other]?: string}

/** The fields of an order that have a place of their own on the page. */
const PLACES: [path: string, field: keyof CheckoutErrors][] = [
  ['shippingAddress.name', 'name'],
  ['shippingAddress.line1', 'line1'],
  ['shippingAddress.city', 'city'],
  ['shippingAddress.country', 'country'],
  ['shippingAddress.phone', 'phone'],
  ['buyerEmail', 'email'],
]
const ABOUT_PAYMENT = /cash on delivery|\bcod\b|stripe|card/i

/** Where the words of a refused order belong. */
export function errorsOfRefusal(details: unknown, message: string): CheckoutErrors {
  const errors: CheckoutErrors = {}
  for (const detail of Array.isArray(details) ? details : []) {
    const path = [detail?.path ?? ''].flat().join('.')
    const field = PLACES.find(([part]) => path.includes(part))?.[1] ?? 'shipping'
    errors[field] = detail?.message || message
  }
  if (Object.keys(errors).length) return errors
  return {[ABOUT_PAYMENT.test(message) ? 'payment' : 'shipping']: message}
}

interface Order {
  items: BasketItem[]
  discount?: DiscountCheck
  rate?: ShippingRate
}

/** What a code takes off: never more than its things cost. */
export function reductionOf(
  items: BasketItem[],
  {amount = 0, currency}: Partial<DiscountCheck> = {},
): Sum {
  const things = basketTotals(items).sums
  const its = currency ? things.find(sum => sum.currency === currency) : things[0]
  return {amount: Math.min(amount, its?.amount ?? 0), currency: its?.currency ?? currency ?? ''}
}

/** What the order comes to: things, less the discount, and the delivery; one sum for each currency. */
export function orderSums({items, discount, rate}: Order): Sum[] {
  const things = basketTotals(items).sums
  const {amount, currency} = reductionOf(items, discount)
  return sumByCurrency([
    ...things,
    ...(amount ? [{amount: -amount, currency}] : []),
    ...(rate?.rateAmount ? [{amount: rate.rateAmount, currency: rate.currency}] : []),
  ])
}

export const cheapest = (rates: ShippingRate[] = []): ShippingRate | undefined =>
  rates.toSorted((a, b) => a.rateAmount - b.rateAmount)[0]

/** Changes whenever the basket does: its things, how many there are of each, or what they cost. */
export const contentsOf = (items: BasketItem[]) =>
  items
    .map(({id, quantity, product: {price, currency}}) => [id, quantity, price, currency].join(' '))
    .sort()
    .join()
