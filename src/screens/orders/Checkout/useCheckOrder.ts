import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useStable} from '@/base/useStable'
import {contentsOf, lineProblem, orderSums} from '@/lib/orders/checkout'
import {payableWays} from '@/lib/orders/goods'
import {fetchBasket} from '@/state/orders/queries/basket'
import type {CheckoutForm} from './form'

/** The order would be, or cost, something else than the page shows. Nothing was ordered. The message is for its buyer. */
export class OrderChangedError extends Error {
  override name = 'OrderChangedError'
}

/**
 * Looks everything up once more before an order goes out: the basket can have changed on another phone, a shop
 * its prices and its delivery, and a code can have ended. The page shows from then on how it stands.
 */
export function useCheckOrder(
  {items, ways, discount, sums}: CheckoutForm,
  scrollToTop: () => void,
): () => Promise<void> {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  // The buyer's shelf can have been read since the press.
  const ownsOne = useStable(() => items.some(({isOwned}) => isOwned))
  return async () => {
    const {items: now} = await fetchBasket(queryClient)
    if (contentsOf(now) !== contentsOf(items)) {
      scrollToTop()
      throw new OrderChangedError(
        t`Your basket has changed. Look it over: nothing has been ordered yet.`,
      )
    }
    if (ownsOne() || now.some(lineProblem)) {
      scrollToTop()
      throw new OrderChangedError(
        t`Some of these things can’t be bought. Change your basket first.`,
      )
    }
    const [rates, code] = await Promise.all([
      ways.rate && ways.refetch({throwOnError: true}),
      discount.code.trim() ? discount.apply() : undefined,
    ])
    // A code that was typed, or that stayed from another basket: nobody has seen yet what it does.
    const isNewCode = code && !discount.check
    if (isNewCode && !code.valid) {
      throw new OrderChangedError(code.message || t`This code can’t be used here.`)
    }
    const rate = payableWays(rates?.data ?? [], items).find(({id}) => id === ways.rate?.id)
    const sumsNow = orderSums({items, rate, discount: code?.valid ? code : undefined})
    const isSame = !rate === !ways.rate && JSON.stringify(sumsNow) === JSON.stringify(sums)
    if (isNewCode || !isSame) {
      throw new OrderChangedError(t`The price has changed. Nothing has been ordered yet.`)
    }
  }
}
