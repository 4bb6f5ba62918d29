/*
 * Offers to cancel an order, once for the seller and once for the buyer, with one shared button.
 * Both ask for confirmation first, give haptic feedback, make the change and report a refusal
 * through the same hook. They differ in the change itself: the seller sets a status through the
 * order's moves, while the buyer uses a mutation of their own that is checked against the server.
 */
import {useLingui} from '@lingui/react/macro'
import {askFirst} from '@/components/Alert/ask-first'
import {Button, ButtonText} from '@/components/Button/Button'
import {useHaptics} from '@/components/controls/useHaptics'
import {useOnce} from '@/components/controls/useOnce'
import {useMoves} from '@/components/orders/useMoves'
import {useTellRefusal} from '@/components/orders/useRefusal'
import * as Toast from '@/components/Toast'
import {getOrder} from '@/lib/api/mirvak/commerce/orders'
import type {CommerceOrder} from '@/lib/api/mirvak/commerce/types'
import {keysOfOrder, useCancelOrderAsBuyerMutation} from '@/state/queries/commerce/orders'
import {useSureChange} from '@/state/queries/commerce/sure'
import {wasPaidByCard} from './rules'

interface Props {
  order: CommerceOrder
  orderNumber: string
  total: string
}

/** By the shop. */
export function SellerCancelButton({order, orderNumber, total}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const tellRefusal = useTellRefusal()
  const {isBusy, move, once} = useMoves(order)

  const handleCancel = async () => {
    // The message promises money back only if the order was paid by card; otherwise it says that
    // nothing was paid.
    const isSure = await askFirst({
      title: t`Cancel this order?`,
      message: wasPaidByCard(order)
        ? t`The buyer of order #${orderNumber} gets ${total} back on their card.`
        : t`Order #${orderNumber} over ${total} will not be sent. Nothing was paid yet.`,
      ...{no: t`Keep it`, yes: t`Cancel the order`, isDestructive: true},
    })
    // Keeping the order ends here, before the haptic and any request.
    if (!isSure) return
    playHaptic('Medium')
    try {
      // The move must be awaited, or a refusal would miss the catch and go untold.
      await move({status: 'cancelled'})
    } catch (error) {
      tellRefusal(error, t`The order could not be cancelled.`)
    }
  }
  // The whole flow goes through once, the question included, not just the request.
  return <CancelButton isBusy={isBusy} onPress={() => once(handleCancel)} />
}

/** By whoever ordered it. */
export function BuyerCancelButton({order, orderNumber, total}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const tellRefusal = useTellRefusal()
  const {once} = useOnce()
  // isPending covers the request alone, so the button is not yet disabled while the question is
  // open.
  const {mutateAsync, isPending} = useCancelOrderAsBuyerMutation()
  const orderId = order.id
  const makeSure = useSureChange(keysOfOrder({orderId}))

  const handleBuyerCancel = async () => {
    const isSure = await askFirst({
      title: t`Cancel this order?`,
      message: wasPaidByCard(order)
        ? t`You get ${total} back.`
        : t`The shop will not send order #${orderNumber}.`,
      ...{no: t`Keep it`, yes: t`Cancel the order`, isDestructive: true},
    })
    if (!isSure) return
    playHaptic('Medium')
    try {
      // The second function reads the order afresh and tells whether the cancellation took effect,
      // which is the case when its status is 'cancelled'.
      await makeSure(
        () => mutateAsync({orderId}),
        async () => (await getOrder(orderId)).status === 'cancelled',
      )
      // Reached only when makeSure resolves; a rejection goes to the catch instead, so success and
      // refusal are not both shown.
      Toast.show(t`The order is cancelled`, {type: 'success'})
    } catch (error) {
      tellRefusal(error, t`The order could not be cancelled.`)
    }
  }
  return <CancelButton isBusy={isPending} onPress={() => once(handleBuyerCancel)} />
}

/**
 * Holds no state: the caller decides when it is busy and what a press does.
 */
function CancelButton({isBusy, onPress}: {isBusy: boolean; onPress: () => void}) {
  const {t} = useLingui()
  return (
    <Button
      testID="cancelOrder"
      label={t`Cancel the order`}
      accessibilityHint={t`Asks first`}
      size="large"
      color="negative_subtle"
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
    >
      <ButtonText>{t`Cancel the order`}</ButtonText>
    </Button>
  )
}
