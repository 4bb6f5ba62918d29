import * as Dialog from '@/components/Dialog'
import {
  beginExpress,
  type ExpressCheckoutItem,
  useExpressBuyer,
} from '@/state/orders/checkout/express'

/** `open` shows the `ExpressCheckoutSheet` that was given the `sheetControl`. */
export function useExpressCheckout() {
  const sheetControl = Dialog.useDialogControl()
  const buyer = useExpressBuyer()
  return {
    ...buyer,
    sheetControl,
    open(item: ExpressCheckoutItem) {
      beginExpress(item, buyer.defaultAddress)
      sheetControl.open()
    },
  }
}
