import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, formQuery, idInPath, ifSet} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/discounts`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export interface Discount extends DiscountInput {
  id: string
  currency?: string
  usageCount?: number
  active?: boolean
}

/** The seller's own codes. */
export async function getMyDiscounts(
  {active, limit}: {active?: boolean; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  const reply = await client.get<{discounts?: Discount[]}>(
    formQuery(PATH, {active, ...ifSet({limit})}),
  )
  return discountsOf(unwrap(reply))
}

/** What a store offers to everybody. */
export async function getStoreDiscounts(sellerDid: string, client = getMirvakApiClient()) {
  return discountsOf(unwrap(await client.getOpen(`${PATH}/store/${idInPath(sellerDid)}`)))
}

const discountsOf = (reply: Discount[] | {discounts?: Discount[]} | undefined) =>
  readRows<Discount>((Array.isArray(reply) ? reply : reply?.discounts) ?? [], ['id', 'code'])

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
}

export async function createDiscount(input: DiscountInput, client = getMirvakApiClient()) {
  return unwrap(await client.post<Discount>(PATH, input))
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
  return unwrap(await client.patch<Discount>(place(id), input))
}

export async function deleteDiscount(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}
