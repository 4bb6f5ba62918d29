import type {CommerceOrder} from '@/lib/trade/api/types'

type Paid = Pick<CommerceOrder, 'paymentMethod' | 'paidAt' | 'status'>

const CARD_METHODS: (string | undefined)[] = ['stripe', 'card']

/** An order can get here without its money, as when a seller confirmed it: only `paidAt` tells. */
const UNPAID_STATUSES: string[] = [
  'pending',
  'payment_failed',
  'cancelled',
  'confirmed',
  'shipped',
  'delivered',
  'received',
  'preparing',
  'ready',
  'out_for_delivery',
  'picked_up',
]

export const isByCard = ({paymentMethod}: Paid) => CARD_METHODS.includes(paymentMethod)

/** The money was taken before the goods, and has come in. */
export const isPrepaid = (order: Paid) =>
  order.paymentMethod !== 'cod' && (!!order.paidAt || !UNPAID_STATUSES.includes(order.status))

/** A card checkout that nobody finished is no sale: nothing is sent for it, and nothing is counted. */
export const isSale = (order: Paid) => !isByCard(order) || isPrepaid(order)
