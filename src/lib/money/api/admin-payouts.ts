import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, formQuery} from '@/lib/trade/api/request'
import type {PayoutMethod} from './payouts'

const PATH = `${COMMERCE}/payouts/admin`

/** What the platform owes a seller, or has paid: only its administrators are told. */
export interface AdminPayout {
  id?: string
  sellerDid: string
  currency: string
  amount?: number
  paidAt?: string
  displayName?: string
  /** Where the seller wants the money. */
  details?: PayoutMethod
}

/** A payment that was made by hand. */
export interface ManualPayout {
  sellerDid: string
  platformCurrency: string
  platformAmount: number
  disbursementMethod: string
  sellerCurrency?: string
  amountSellerCurrency?: number
  exchangeRate?: number
  disbursementReference?: string
  notes?: string
  /** One for each intent: see `createKeyed`. */
  requestKey?: string
}

export async function getAdminPendingPayouts(client = getMirvakApiClient()) {
  const reply = unwrap(await client.get(`${PATH}/pending`))
  return readRows<AdminPayout>(reply ?? [], ['sellerDid', 'currency'])
}

export async function getAdminPayoutHistory(limit: number, client = getMirvakApiClient()) {
  const reply = unwrap(await client.get(formQuery(`${PATH}/history`, {limit})))
  return readRows<AdminPayout>(reply ?? [], ['sellerDid', 'currency'])
}

export async function markPayoutPaid(
  payout: ManualPayout,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${PATH}/paid`, payout))
}
