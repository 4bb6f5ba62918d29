import {anything, date, having, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, succeeded} from '@/lib/api/mirvak/client'
import {orNothing} from '@/lib/api/mirvak/missing'
import {plainIdInPath} from '@/lib/api/mirvak/request'

/** Money for diamonds. What buyers paid by card is paid out elsewhere: see `commerce/payouts`. */
const PAYOUTS = '/api/v1/payouts'

export interface PayoutBalance {
  availableDiamonds?: number
  minimumPayout?: number
  minimumPayoutUsd?: number
  /** Dollars for one diamond. */
  conversionRate?: number
}

const readPayoutBalance = row<PayoutBalance>({
  availableDiamonds: number,
  minimumPayout: number,
  minimumPayoutUsd: number,
  conversionRate: number,
})

/** Where the money goes: an e-mail address, or a bank account. It reaches no log and no kept cache. */
export type PaymentDetails = Partial<
  Record<'email' | 'accountHolderName' | 'iban' | 'accountNumber' | 'bankName', string>
>

export interface PayoutMethodSettings {
  /** "paypal", "bank_transfer", or another. */
  paymentMethod: string
  paymentDetails: PaymentDetails
}

const readPayoutMethodSettings = row<PayoutMethodSettings>({
  paymentMethod: or(text, ''),
  paymentDetails: or(anything, undefined),
})

export interface PayoutSettings {
  /** Nothing when none were saved. */
  settings?: PayoutMethodSettings
}

const readPayoutSettings = row<PayoutSettings>({settings: readPayoutMethodSettings})

export interface PayoutRequest {
  id: string
  /** Only a "pending" one can be cancelled; it then comes back as "rejected". */
  status: 'pending' | 'approved' | 'processing' | 'completed' | 'rejected'
  diamondsAmount: number
  usdAmount: number
  adminNotes?: string
  createdAt: string
}

const readPayoutRequest = row<PayoutRequest>({
  id: need(id),
  status: or(text, 'pending'),
  diamondsAmount: need(number),
  usdAmount: need(number),
  adminNotes: text,
  createdAt: or(date, ''),
})

export const getPayoutBalance = (client = getMirvakApiClient()) =>
  client.get(`${PAYOUTS}/balance`).then(replyOf(readPayoutBalance))

/** A repeated request with the same key asks for nothing more. */
export const requestPayout = (
  diamondsAmount: number,
  paymentMethod: string,
  paymentDetails: PaymentDetails,
  requestKey?: string,
  client = getMirvakApiClient(),
) =>
  client
    .post(`${PAYOUTS}/request`, {diamondsAmount, paymentMethod, paymentDetails, requestKey})
    .then(succeeded)

export const getPayoutHistory = (limit = 20, offset = 0, client = getMirvakApiClient()) =>
  client
    .get(`${PAYOUTS}/history?limit=${limit}&offset=${offset}`)
    .then(replyOf(having({payouts: or(list(readPayoutRequest), [])})))

export const cancelPayoutRequest = (id: string, client = getMirvakApiClient()) =>
  client.delete(`${PAYOUTS}/request/${plainIdInPath(id)}`).then(succeeded)

export const getPayoutSettings = (client = getMirvakApiClient()) =>
  orNothing(client.get(`${PAYOUTS}/settings`)).then(replyOf(readPayoutSettings))

export const savePayoutSettings = (
  paymentMethod: string,
  paymentDetails: PaymentDetails,
  client = getMirvakApiClient(),
) => client.put(`${PAYOUTS}/settings`, {paymentMethod, paymentDetails})
