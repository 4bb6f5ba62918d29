import type {CommerceOrder} from '@/lib/api/mirvak/commerce/types'

/** Whether calling an order off gives money back. With cash nothing was paid yet. */
export const wasPaidByCard = ({paymentMethod, paidAt, status}: CommerceOrder) =>
  paymentMethod !== 'cod' && (status === 'paid' || !!paidAt)
