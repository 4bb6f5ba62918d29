import type {OrderReturn} from '@/lib/orders/api/returns'

export interface ReturnSummary {
  currency?: string
  amount?: number
  /** No part was agreed on: it is about the whole order. */
  isFullOrderAmount: boolean
  title?: string
  buyerName?: string
  orderNumber?: string
}

/** Some replies write amounts as text. */
function amountOf(value: unknown): number | undefined {
  if (value === undefined || value === null || value === '') return
  const amount = Number(value)
  return Number.isFinite(amount) ? amount : undefined
}

/** What a return is about, and how much it would cost. */
export function summarizeReturn(sentBack: OrderReturn): ReturnSummary {
  const {currency, productTitle, serviceTitle, orderNumber} = sentBack
  const total = amountOf(sentBack.orderTotal)
  const agreed = amountOf(sentBack.refundAmount)
  return {
    currency,
    amount: agreed ?? total,
    isFullOrderAmount: agreed === undefined && total !== undefined,
    title: productTitle || serviceTitle || undefined,
    buyerName: sentBack.buyerDisplayName || sentBack.buyerHandle || undefined,
    orderNumber: orderNumber || undefined,
  }
}

/** Cash goes back by hand; what is not told counts as paid by card. */
export const isByHand = ({paymentMethod}: OrderReturn) =>
  !!paymentMethod && paymentMethod !== 'stripe'

const OVER: OrderReturn['status'][] = ['rejected', 'refunded', 'closed']

/** Neither side has anything left to do for it. */
export const isReturnOver = ({status}: OrderReturn) => OVER.includes(status)
