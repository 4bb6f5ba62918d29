import type {CommerceOrder} from '@/lib/api/mirvak/commerce/types'

/** Whether cancelling gives money back. With cash on delivery nothing was paid yet. */
export const wasPaid = ({paymentMethod, status}: CommerceOrder) =>
  paymentMethod !== 'cod' && status === 'paid'
