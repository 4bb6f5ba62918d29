import type {CommerceOrder} from '@/lib/trade/api/types'

/** Whether calling an order off gives money back. With cash nothing was paid yet. */
export const wasPaidByCard = ({paymentMethod, paidAt, status}: CommerceOrder) =>
  paymentMethod !== 'cod' && (status === 'paid' || !!paidAt)
