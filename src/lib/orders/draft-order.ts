import {roundMoney} from '@/lib/currency/sums'
import {readNumber} from '@/lib/numbers/read'
import {validate} from '@/lib/strings/email-address'
import type {CommerceProduct, ProductVariant} from '@/lib/trade/api/types'

export interface DraftForm {
  product?: CommerceProduct
  /** One of those that the product comes in. */
  variant?: ProductVariant
  quantity: string
  buyerName: string
  buyerEmail: string
  notes: string
  discount: string
}

export const EMPTY_DRAFT: DraftForm = {
  quantity: '1',
  buyerName: '',
  buyerEmail: '',
  notes: '',
  discount: '',
}

/** What can be sent now. */
export const sellable = (variants: ProductVariant[]) =>
  variants.filter(({isActive, stock}) => isActive && stock !== 0)

export const variantName = ({label, optionValues}: ProductVariant) =>
  label || optionValues.map(({value}) => value).join(' · ')

export type DraftField = 'product' | 'variant' | 'quantity' | 'buyerEmail' | 'discount'

/** What goes out, or the fields that can't be read. */
export function draftFrom(form: DraftForm, hasVariants: boolean) {
  const {product, variant, notes, buyerName, buyerEmail} = form
  const quantity = readNumber(form.quantity) ?? 0
  const discountAmount = form.discount.trim() ? readNumber(form.discount, product?.currency) : 0
  const stock = variant?.stock ?? product?.stock ?? -1
  const currency = product?.currency ?? ''
  const sum = roundMoney((variant?.price ?? product?.price ?? 0) * quantity, currency)
  const email = buyerEmail.trim()
  const isCountFine = Number.isInteger(quantity) && quantity > 0 && (stock < 0 || quantity <= stock)
  const isDiscountFine =
    discountAmount !== undefined && discountAmount >= 0 && discountAmount <= sum
  const wrong: DraftField[] = [
    ...(product ? [] : (['product'] as const)),
    ...(hasVariants && !variant ? (['variant'] as const) : []),
    ...(isCountFine ? [] : (['quantity'] as const)),
    ...(email && !validate(email) ? (['buyerEmail'] as const) : []),
    ...(isDiscountFine ? [] : (['discount'] as const)),
  ]
  if (wrong.length || !product) return {wrong}
  const told = {buyerName: buyerName.trim(), buyerEmail: email, notes: notes.trim()}
  return {
    wrong,
    total: roundMoney(sum - (discountAmount ?? 0), currency),
    draft: {
      productId: product.id,
      quantity,
      ...(variant && {variantId: variant.id}),
      ...Object.fromEntries(Object.entries(told).filter(([, text]) => text)),
      ...(discountAmount && {discountAmount}),
    },
  }
}
