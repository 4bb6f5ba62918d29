import {isFoodOrder} from '@/lib/food/order'
import type {CommerceOrder} from '@/lib/trade/api/types'

const CARD_METHODS: (string | undefined)[] = ['stripe', 'card']

/** An order can get here without its money, as when a seller confirmed it: only `paidAt` tells. */
const UNPAID_STATUSES: string[] = [
  'pending',
  'payment_failed',
  'cancelled',
  'confirmed',
  'shipped',
  'delivered',
]

export const isByCard = ({paymentMethod}: Pick<CommerceOrder, 'paymentMethod'>) =>
  CARD_METHODS.includes(paymentMethod)

/** No kitchen cooks what is still to be paid by card: a meal that has arrived was paid. */
const mayBeUnpaid = (order: CommerceOrder) =>
  UNPAID_STATUSES.includes(order.status) && !(order.status === 'delivered' && isFoodOrder(order))

/** The money was taken before the goods, and has come in. */
export const isPrepaid = (order: CommerceOrder) =>
  order.paymentMethod !== 'cod' && (!!order.paidAt || !mayBeUnpaid(order))

/** What was paid for a sale that came to nothing is its buyer’s again. */
export const isGivenBack = (status: string) =>
  ['cancelled', 'refunded', 'dispute_lost', 'cancelled_seller'].includes(status)

/** A card checkout that nobody finished is no sale: nothing is sent for it, and nothing is counted. */
export const isSale = (order: CommerceOrder) => !isByCard(order) || isPrepaid(order)

/** Its buyer has left at the card: no shop knows of it. */
export const isLeftAtCard = (order: CommerceOrder) => order.status === 'pending' && !isSale(order)
