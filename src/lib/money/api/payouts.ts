import {
  currencyOrUsd,
  date,
  having,
  id,
  list,
  need,
  number,
  or,
  orNone,
  row,
  text,
} from '@/atproto/lexicon/read'
import {
  getMirvakApiClient,
  type MirvakApiClient,
  MirvakApiError,
  succeeded,
  unwrap,
} from '@/lib/api/mirvak/client'
import {orNothing} from '@/lib/api/mirvak/missing'
import {apiCall, formQuery, ifSet} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'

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

const readPayout = row<Payout>({
  id: need(id),
  amount: need(number),
  currency: currencyOrUsd,
  status: or(text, 'pending'),
  source: text,
  stripePayoutId: id,
  method: text,
  provider: text,
  reference: text,
  date,
  requestedAt: date,
  arrivalDate: date,
  failureMessage: text,
  disbursementMethod: text,
  amountSellerCurrency: number,
  sellerCurrency: text,
  platformAmount: number,
  platformCurrency: text,
  exchangeRate: number,
})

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
  /** Read as a whole by `cardMoneyOf`: a line that is left out would make half a sum of it. */
  byCurrency?: unknown
  settlementMode?: string
}

const readPayoutsOverview = row<PayoutsOverview>({
  payouts: list(readPayout),
  // No list at all is another thing than null, which is an empty one.
  byCurrency: value => value,
  settlementMode: text,
})

export interface PayoutsQuery {
  limit?: number
  offset?: number
}

export const getSellerPayouts = async (
  {limit, offset}: PayoutsQuery = {},
  client = getMirvakApiClient(),
) => unwrap(await client.get(formQuery(PAYOUTS, ifSet({limit, offset}))), readPayoutsOverview)

/** What came in, what is owed and what was lost, as the backend sums it up: see `serverMoneyOf`. */
export const getMoneySummary = () => apiCall('GET', `${COMMERCE}/money-summary`)

export interface PayoutRequest {
  amount: number
  currency?: string
  /** One for each intent, so that a second try asks for nothing more: see `createKeyed`. */
  requestKey?: string
}

const readAsked = or(having({status: text, failureMessage: text}), {})

/** One that the bank sends back at once is no payout. */
async function askFor(path: string, request: PayoutRequest, client: MirvakApiClient) {
  const reply = succeeded(await client.post(`${PAYOUTS}/${path}`, request))
  const {status, failureMessage} = unwrap(reply, readAsked)
  if (status === 'failed') throw new MirvakApiError(failureMessage || 'Request failed', 400)
}

export const requestSellerPayout = (request: PayoutRequest, client = getMirvakApiClient()) =>
  askFor('request', request, client)

export const requestInstantPayout = (request: PayoutRequest, client = getMirvakApiClient()) =>
  askFor('instant', request, client)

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

export const readPayoutMethod = row<PayoutMethod>({
  methodPreference: text,
  beneficiaryName: text,
  bankName: text,
  accountNumber: text,
  swiftCode: text,
  beneficiaryAddress: text,
  phoneNumber: text,
  notes: text,
})

export const getPayoutMethod = async (client = getMirvakApiClient()) =>
  unwrap(await orNothing(client.get(`${PAYOUTS}/method`)), orNone(readPayoutMethod)) ?? {}

export const setupPayoutMethod = (method: PayoutMethod) =>
  apiCall('PUT', `${PAYOUTS}/method`, method)

/** What holds a seller's money up. */
export interface PayoutRecovery {
  failureCount: number
  /** Where the card processor tells what is wrong. */
  dashboardUrl?: string
  /** "rolling_reserve" and other reasons. */
  holds?: {reason: string; amount: number; currency: string}[]
  nextRelease?: {releaseAt: string; amount: number; currency: string}
}

const readPayoutRecovery = row<PayoutRecovery>({
  failureCount: or(number, 0),
  dashboardUrl: text,
  holds: list(row({reason: or(text, ''), amount: need(number), currency: currencyOrUsd})),
  nextRelease: row({releaseAt: need(date), amount: need(number), currency: currencyOrUsd}),
})

export const getPayoutRecovery = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${PAYOUTS}/recovery`), readPayoutRecovery)
