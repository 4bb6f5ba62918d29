import {useLingui} from '@lingui/react/macro'
import type {CheckoutForm} from './form'

/** Why cash is not to be had, and what helps where a card isn't either. */
export function usePaymentTrouble({blocker, isForItself}: CheckoutForm['payment']): string {
  const {t} = useLingui()
  const title = blocker?.product.title
  if (!title) return t`Cash on delivery isn’t available for this order.`
  if (!isForItself) return t`“${title}” can’t be paid for on delivery.`
  return t`“${title}” can only be paid for by card, and the rest of your basket can’t. Buy it by itself first.`
}
