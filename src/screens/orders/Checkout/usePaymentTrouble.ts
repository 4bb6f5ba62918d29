import {useLingui} from '@lingui/react/macro'
import {isolated} from '@/lib/strings/text'
import type {CheckoutForm} from './form'

/** Why cash is not to be had, and what helps where a card isn't either. */
export function usePaymentTrouble({blocker, isForItself}: CheckoutForm['payment']): string {
  const {t} = useLingui()
  if (!blocker?.product.title) return t`Cash on delivery isn’t available for this order.`
  const title = isolated(blocker.product.title)
  if (!isForItself) return t`“${title}” can’t be paid for on delivery.`
  return t`“${title}” can only be paid for by card, and the rest of your basket can’t. Buy it by itself first.`
}
