import {currency, date, flag, id, need, number, or, row, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/discounts`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export interface DiscountInput {
  code: string
  discountType: string
  discountValue: number
  description?: string
  minOrderAmount?: number
  usageLimit?: number
  perUserLimit?: number
  /** An ISO time. */
  expiresAt?: string
  /** Of its amounts, where it has any. */
  currency?: string
}

const readDiscountInput = row<DiscountInput>({
  code: need(text),
  discountType: or(text, ''),
  discountValue: or(number, 0),
  description: text,
  minOrderAmount: number,
  usageLimit: number,
  perUserLimit: number,
  expiresAt: date,
  currency,
})

export interface Discount extends DiscountInput {
  id: string
  usageCount?: number
  active?: boolean
}

const readDiscount = row<Discount>({
  ...readDiscountInput.fields,
  id: need(id),
  usageCount: number,
  active: flag,
})

/** The seller's own codes. */
export async function getMyDiscounts(
  {active, limit}: {active?: boolean; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  return discountsOf(unwrap(await client.get(formQuery(PATH, {active, ...ifSet({limit})}))))
}

/** What a store offers to everybody. */
export async function getStoreDiscounts(sellerDid: string, client = getMirvakApiClient()) {
  return discountsOf(unwrap(await client.getOpen(`${PATH}/store/${idInPath(sellerDid)}`)))
}

const discountsOf = (reply: unknown) =>
  readRows((isRecord(reply) ? reply.discounts : reply) ?? [], readDiscount)

export async function createDiscount(input: DiscountInput, client = getMirvakApiClient()) {
  return unwrap(await client.post(PATH, input))
}

/** What is null is emptied. */
export type DiscountChanges = {[Field in keyof DiscountInput]?: DiscountInput[Field] | null} & {
  active?: boolean
}

export async function updateDiscount(
  id: string,
  input: DiscountChanges,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch(place(id), input))
}

export async function deleteDiscount(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}
