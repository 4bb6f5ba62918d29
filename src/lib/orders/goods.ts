import type {CommerceOrder, CommerceProduct} from '@/lib/trade/api/types'
import {isPrepaid} from './paid'

type Goods = Pick<CommerceProduct, 'condition' | 'deliveryMethod'>

/** A file: nobody sends it, it lies on its buyer's shelf as soon as it is paid. */
export const isDigital = ({condition, deliveryMethod}: Goods) =>
  condition === 'digital' || deliveryMethod === 'digital'

/** Whether an order of these has to say where they go. */
export const needsAddress = (goods: readonly Goods[]) => !goods.every(isDigital)

/** What was ordered is a file. */
export const isFileOrder = ({
  deliveryMethod,
  fulfillmentType,
}: Pick<CommerceOrder, 'deliveryMethod' | 'fulfillmentType'>) =>
  deliveryMethod === 'digital' || fulfillmentType === 'digital'

/** Its buyer holds the file: from the payment on, until the money went back. */
export const holdsFile = (order: CommerceOrder) =>
  isFileOrder(order) &&
  isPrepaid(order) &&
  !['cancelled', 'refunded', 'dispute_lost'].includes(order.status)
