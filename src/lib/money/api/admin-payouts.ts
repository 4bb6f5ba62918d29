/*
 * Gives administrators the payouts that sellers still wait for and those already made, and records
 * one that was paid by hand. Both lists go through the same reader, so a pending and a past payout
 * have one shape and differ in which optional fields are filled.
 */
import {date, id, need, number, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {readPayoutMethod} from '@/lib/money/api/payouts'
import {COMMERCE} from '@/lib/trade/api/request'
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

/**
 * Only the seller and the currency are required; an amount, a date or a payment method may be
 * missing, so whoever shows a payout has to allow for that.
 */
const readAdminPayout = row<AdminPayout>({
  id,
  sellerDid: need(text),
  currency: need(text),
  amount: number,
  paidAt: date,
  displayName: text,
  details: readPayoutMethod,
})

/** A payment that was made by hand. */
export interface ManualPayout {
  sellerDid: string
  platformCurrency: string
  platformAmount: number
  disbursementMethod: string
  /**
   * The seller's currency, the amount in it and the rate are optional, while the platform's own
   * currency and amount must be given.
   */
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
  // A reply with nothing in it counts as an empty list.
  return readRows(reply ?? [], readAdminPayout)
}

export async function getAdminPayoutHistory(limit: number, client = getMirvakApiClient()) {
  const reply = unwrap(await client.get(formQuery(`${PATH}/history`, {limit})))
  return readRows(reply ?? [], readAdminPayout)
}

export async function markPayoutPaid(
  payout: ManualPayout,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${PATH}/paid`, payout))
}
