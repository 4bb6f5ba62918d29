import {getMirvakApiClient, unwrap} from '../client'
import {apiCall, COMMERCE, formQuery, ifSet} from './request'

const PAYOUTS = `${COMMERCE}/payouts`

export interface Payout {
  id: string
  amount: number
  currency: string
  /** "completed" is paid out. */
  status: 'pending' | 'processing' | 'completed' | 'failed'
  /** "instant", or nothing special. */
  method?: string
  provider?: string
  reference?: string
  date?: string
  requestedAt?: string
  arrivalDate?: string
  failureMessage?: string
  disbursementMethod?: string
  amountSellerCurrency?: number
  sellerCurrency?: string
  platformAmount?: number
  platformCurrency?: string
  exchangeRate?: number
}

export interface PayoutBalance {
  currency: string
  owed: number
  available: number
  inFlight: number
  paid: number
  /** A calendar date, such as "2026-12-31". */
  nextPaymentOn: string | null
  payouts: Payout[]
}

export interface PayoutsOverview {
  payouts?: Payout[]
  byCurrency?: PayoutBalance[]
  settlementMode?: string
}

export interface PayoutsQuery {
  limit?: number
  offset?: number
}

export const getSellerPayouts = async (
  {limit, offset}: PayoutsQuery = {},
  client = getMirvakApiClient(),
) => unwrap(await client.get<PayoutsOverview>(formQuery(PAYOUTS, ifSet({limit, offset}))))

export const requestSellerPayout = (request: {amount: number; currency?: string}) =>
  apiCall('POST', `${PAYOUTS}/request`, request)

export const requestInstantPayout = (request: {amount: number; currency?: string}) =>
  apiCall('POST', `${PAYOUTS}/instant`, request)

/** Where the seller's money goes. It reaches no log and no kept cache. */
export interface PayoutMethod {
  methodPreference?:
    | 'bank_transfer'
    | 'wise'
    | 'western_union'
    | 'moneygram'
    | 'cash'
    | 'other'
    | 'mobile_money'
    | 'hawala'
  beneficiaryName?: string
  bankName?: string
  accountNumber?: string
  swiftCode?: string
  beneficiaryAddress?: string
  phoneNumber?: string
  notes?: string
}

export const getPayoutMethod = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<PayoutMethod>(`${PAYOUTS}/method`)) ?? {}

export const setupPayoutMethod = (method: PayoutMethod) =>
  apiCall<PayoutMethod>('PUT', `${PAYOUTS}/method`, method)

export const getPayoutRecovery = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<{failureCount: number}>(`${PAYOUTS}/recovery`))
