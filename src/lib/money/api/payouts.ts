import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, COMMERCE, formQuery, ifSet} from '@/lib/trade/api/request'

const PAYOUTS = `${COMMERCE}/payouts`

export interface Payout {
  id: string
  amount: number
  currency: string
  /** "completed" is paid out. */
  status: 'pending' | 'processing' | 'completed' | 'failed'
  /** "stripe" for those that the card processor makes. */
  source?: string
  stripePayoutId?: string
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

/** What came in, what is owed and what was lost, as the backend sums it up: see `serverMoneyOf`. */
export const getMoneySummary = () => apiCall('GET', `${COMMERCE}/money-summary`)

export interface PayoutRequest {
  amount: number
  currency?: string
  /** One for each intent, so that a second try asks for nothing more: see `createKeyed`. */
  requestKey?: string
}

export const requestSellerPayout = (request: PayoutRequest) =>
  apiCall('POST', `${PAYOUTS}/request`, request)

export const requestInstantPayout = (request: PayoutRequest) =>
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

/** What holds a seller's money up. */
export interface PayoutRecovery {
  failureCount: number
  /** Where the card processor tells what is wrong. */
  dashboardUrl?: string
  /** "rolling_reserve" and other reasons. */
  holds?: {reason: string; amount: number; currency: string}[]
  nextRelease?: {releaseAt: string; amount: number; currency: string}
}

export const getPayoutRecovery = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<PayoutRecovery>(`${PAYOUTS}/recovery`))
