import {foodLinesOf, foodOrderExtras, isFoodOrder} from '@/lib/food/order'
import {mostOf} from '@/lib/shop/stock'
import type {BasketItem, CommerceOrder, CommerceProduct} from '@/lib/trade/api/types'
import type {BuyerDetails} from './address'
import {isGivenBack, isPrepaid} from './paid'

type Goods = Pick<CommerceProduct, 'condition' | 'deliveryMethod'>

/** A file: nobody sends it, it lies on its buyer's shelf as soon as it is paid. */
export const isDigital = ({condition, deliveryMethod}: Goods) =>
  condition === 'digital' || deliveryMethod === 'digital'

/** How a thing comes to its buyer: somebody brings it, they fetch it at the shop, or it lies on their shelf. */
type Handover = 'sent' | 'fetched' | 'file'

export function handoverOf(goods: Goods): Handover {
  if (isDigital(goods)) return 'file'
  return goods.deliveryMethod === 'pickup' ? 'fetched' : 'sent'
}

export const isSent = (goods: Goods) => handoverOf(goods) === 'sent'

/**
 * An order has one currency: a way to send its things that is priced in another one can't be paid with it. One that
 * names none is priced in theirs.
 */
export function payableWays<Way extends {rateAmount: number; currency: string}>(
  ways: readonly Way[],
  lines: readonly {product: Goods & Pick<CommerceProduct, 'currency'>}[],
): Way[] {
  const sent = lines.filter(({product}) => isSent(product))
  const currencies = new Set(sent.map(({product}) => product.currency))
  const [own = ''] = currencies
  return ways
    .map(way => (way.currency ? way : {...way, currency: own}))
    .filter(({rateAmount, currency}) => !rateAmount || currencies.has(currency))
}

/** What an order of these has to say of its buyer. */
export function detailsFor(goods: readonly Goods[]): BuyerDetails {
  const ways = goods.map(handoverOf)
  if (ways.includes('sent')) return 'address'
  return ways.includes('fetched') ? 'contact' : 'name'
}

/** How many of it one can take. Nobody needs a file twice. */
export const mostPieces = (goods: Goods, stock: number | null | undefined) =>
  isDigital(goods) ? 1 : mostOf(stock)

/** How it is put into the basket: a second one of a file changes nothing. */
export const additionMode = (goods: Goods) => (isDigital(goods) ? 'set' : undefined)

/** What whoever thanks for an order says of its things, beside their price. */
interface HandedOver {
  itemCount: number
  /** How many of them are files. */
  fileCount: number
  /** How many of them their buyer fetches, and at whose shops. */
  fetchedCount: number
  fetchedFrom: Seller[]
}

/** Whose it is, and of which of their businesses. */
export type Seller = Pick<CommerceProduct, 'sellerDid' | 'sellerHandle' | 'projectId'>

type Line = Pick<BasketItem, 'quantity'> & {product: Goods & Seller}

const isOfOneShop = (one: Seller, other: Seller) =>
  one.sellerDid === other.sellerDid && one.projectId === other.projectId

export function handedOver(lines: readonly Line[]): HandedOver {
  const count = (some: readonly Line[]) => some.reduce((sum, {quantity}) => sum + quantity, 0)
  const by = (way: Handover) => lines.filter(({product}) => handoverOf(product) === way)
  const fetched = by('fetched')
  return {
    itemCount: count(lines),
    fileCount: count(by('file')),
    fetchedCount: count(fetched),
    fetchedFrom: fetched
      .map(({product: {sellerDid, sellerHandle, projectId}}) => ({
        sellerDid,
        sellerHandle,
        projectId,
      }))
      .filter((one, at, all) => all.findIndex(other => isOfOneShop(one, other)) === at),
  }
}

/** The buyer comes for what was ordered. A saved address can stand on such an order all the same. */
export const isFetchedOrder = (order: CommerceOrder) =>
  isFoodOrder(order)
    ? foodOrderExtras(order).fulfillment === 'pickup'
    : order.deliveryMethod === 'pickup'

/** An order of food has its dishes on lines of their own. */
export const piecesOf = (order: CommerceOrder) =>
  foodLinesOf(order).reduce((sum, {quantity}) => sum + quantity, 0) || (order.quantity ?? 1)

/** What was sold with a booking: it stands there, and is confirmed and cancelled there. */
export const isBookingOrder = ({fulfillmentType}: Pick<CommerceOrder, 'fulfillmentType'>) =>
  fulfillmentType === 'service'

/** What was ordered is a file. */
export const isFileOrder = ({
  deliveryMethod,
  fulfillmentType,
}: Pick<CommerceOrder, 'deliveryMethod' | 'fulfillmentType'>) =>
  deliveryMethod === 'digital' || fulfillmentType === 'digital'

/** The buyer holds the file: from the payment on, until the money went back. */
export const holdsFile = (order: CommerceOrder) =>
  isFileOrder(order) && isPrepaid(order) && !isGivenBack(order.status)
