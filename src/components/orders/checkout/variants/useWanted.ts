import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {roundMoney} from '@/lib/currency/sums'
import {mostPieces} from '@/lib/orders/goods'
import {isDigitalPurchaseBlocked} from '@/lib/orders/payment'
import {isOutOfStock} from '@/lib/shop/stock'
import {type Choices, chosenVariant, isSoldOut, optionsOf} from '@/lib/shop/variant-choice'
import type {BasketItem, CommerceProduct, ProductVariant} from '@/lib/trade/api/types'
import {useOwnsFile} from '@/state/library/useOwnsFile'

/** The buyer has told before what they want of it. */
export type WantedBefore = Pick<BasketItem, 'quantity' | 'variantId'>

const choicesOf = (variant: ProductVariant | undefined): Choices =>
  new Map(variant?.optionValues.map(({optionName, value}) => [optionName, value]))

export type Wanted = ReturnType<typeof useWanted>

/** What exactly the buyer wants of a product: which variant, and how many. */
export function useWanted(
  product: CommerceProduct,
  variants: ProductVariant[],
  before?: WantedBefore,
) {
  const {t} = useLingui()
  const [chosen, setChoices] = useState<Choices>()
  const choices = chosen ?? choicesOf(variants.find(({id}) => id === before?.variantId))
  const [wished, setQuantity] = useState(before?.quantity ?? 1)
  const options = optionsOf(variants)
  const variant = chosenVariant(variants, options, choices)
  const stock = options.length ? variant?.stock : product.stock
  const most = mostPieces(product, stock)
  const quantity = Math.min(wished, most)
  const price = variant?.price ?? product.price

  const {status, deliveryMethod} = product
  const isGone = isOutOfStock({status, stock}) || (options.length > 0 && isSoldOut(variants))

  const isOwned = useOwnsFile(product)

  /** Why nobody can buy it now, whatever they choose. */
  const closed = isGone
    ? t`This is sold out.`
    : status !== 'active'
      ? t`This is no longer for sale.`
      : isDigitalPurchaseBlocked(deliveryMethod)
        ? t`Digital things can’t be bought in the app on this phone.`
        : isOwned
          ? t`This lies on your shelf already.`
          : undefined
  /** Why it can't be bought as it stands. */
  const block = (): string | undefined => {
    if (closed) return closed
    const open = options.find(({name}) => !choices.get(name))?.name
    if (open) return t`Choose first: ${open}`
    if (options.length && !variant) return t`This combination doesn’t exist.`
  }
  return {
    variants,
    options,
    choices,
    /** A value that is chosen already is let go. */
    choose: (name: string, value: string) =>
      setChoices((now = choices) => new Map(now).set(name, now.get(name) === value ? '' : value)),
    variant,
    price,
    total: roundMoney(price * quantity, product.currency),
    stock,
    most,
    quantity,
    setQuantity,
    isGone,
    isOwned,
    closed,
    block: block(),
  }
}
