import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {roundMoney} from '@/lib/currency/sums'
import {mostPieces} from '@/lib/orders/goods'
import {isDigitalPurchaseBlocked} from '@/lib/orders/payment'
import {type Choices, chosenVariant, isSoldOut, optionsOf} from '@/lib/shop/variant-choice'
import type {CommerceProduct, ProductVariant} from '@/lib/trade/api/types'

const NO_CHOICES: Choices = new Map()

export type Wanted = ReturnType<typeof useWanted>

/** What exactly the buyer wants of a product: which variant, and how many. */
export function useWanted(product: CommerceProduct, variants: ProductVariant[]) {
  const {t} = useLingui()
  const [choices, setChoices] = useState(NO_CHOICES)
  const [wished, setQuantity] = useState(1)
  const options = optionsOf(variants)
  const variant = chosenVariant(variants, options, choices)
  const stock = options.length ? variant?.stock : product.stock
  const most = mostPieces(product, stock)
  const quantity = Math.min(wished, most)
  const price = variant?.price ?? product.price

  const {status, deliveryMethod} = product
  const isGone = status === 'sold_out' || stock === 0 || (options.length > 0 && isSoldOut(variants))

  /** Why nobody can buy it now, whatever they choose. */
  const closed = isGone
    ? t`This is sold out.`
    : status !== 'active'
      ? t`This is no longer for sale.`
      : isDigitalPurchaseBlocked(deliveryMethod)
        ? t`Digital things can’t be bought in the app on this phone.`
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
      setChoices(now => new Map(now).set(name, now.get(name) === value ? '' : value)),
    variant,
    price,
    total: roundMoney(price * quantity, product.currency),
    stock,
    most,
    quantity,
    setQuantity,
    isGone,
    closed,
    block: block(),
  }
}
