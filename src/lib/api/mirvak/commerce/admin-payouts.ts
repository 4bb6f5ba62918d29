import {getMirvakApiClient, unwrap} from '../client'
import {readRows} from '../rows'
import {COMMERCE, formQuery} from './request'

const PATH = `${COMMERCE}/payouts/admin`

/** What the platform owes a seller, or has paid: only its administrators are told. */
export interface AdminPayout {
  id?: string
  sellerDid: string
  currency: string
  amount?: number
  paidAt?: string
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
  payout: Pick<AdminPayout, 'sellerDid' | 'currency'>,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${PATH}/paid`, payout))
}
