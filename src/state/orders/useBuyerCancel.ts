import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {writePrice} from '@/lib/currency/currency'
import {getOrder} from '@/lib/orders/api/orders'
import {isPrepaid} from '@/lib/orders/paid'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useCancelOrderAsBuyerMutation} from '@/state/food/queries/orders'
import {keysOfOrder} from '@/state/orders/queries/orders'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import * as Toast from '@/state/shell/toasts'
import {useSureChange} from '@/state/trade/queries/sure'
import {useTellRefusal} from './useRefusal'

/** Calls an order off for whoever made it, once they have heard what they get back. */
export function useBuyerCancel(order: CommerceOrder) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const tellRefusal = useTellRefusal()
  const {once} = useOnce()
  const {mutateAsync, isPending} = useCancelOrderAsBuyerMutation()
  const {id: orderId, orderNumber = orderId} = order
  const makeSure = useSureChange(keysOfOrder({orderId}))
  const total = writePrice(order.total, order.currency)

  const handleBuyerCancel = async () => {
    const isSure = await askFirst({
      title: t`Cancel this order?`,
      message: isPrepaid(order)
        ? t`You get ${total} back.`
        : t`The shop will not send order #${orderNumber}.`,
      no: t`Keep it`,
      yes: t`Cancel the order`,
      isDestructive: true,
    })
    if (!isSure) return
    playHaptic('Medium')
    try {
      await makeSure(
        () => mutateAsync({orderId}),
        async () => (await getOrder(orderId)).status === 'cancelled',
      )
      Toast.show(t`The order is cancelled`, {type: 'success'})
    } catch (error) {
      tellRefusal(error, t`The order could not be cancelled.`)
    }
  }
  return {isBusy: isPending, ask: () => once(handleBuyerCancel)}
}
