import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Button, ButtonText} from '@/components/Button/Button'
import {useSaleStatus} from '@/components/shop/seller-list/sale-state'
import {type Sale, saleFromOrder} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {keysOfOrder} from '@/state/orders/queries/orders'
import {useBuyerCancel} from '@/state/orders/useBuyerCancel'
import {useLatestSale} from '@/state/orders/useLatestSale'
import {useMoves} from '@/state/orders/useMoves'
import {useTellRefusal} from '@/state/orders/useRefusal'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {refresh} from '@/state/trade/queries/hooks'

interface Props {
  order: CommerceOrder
  orderNumber: string
  total: string
}

/** By the shop. */
export function SellerCancelButton({order, orderNumber, total}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const queryClient = useQueryClient()
  const tellRefusal = useTellRefusal()
  const readLatest = useLatestSale(useSaleStatus())
  const {isBusy, move, once} = useMoves(order)

  const handleCancel = async () => {
    const isOpen = ({state}: Sale) => state === 'to_confirm' || state === 'open'
    const latest = await readLatest(saleFromOrder(order), isOpen)
    if (!latest) return void refresh(queryClient, keysOfOrder({orderId: order.id}))
    const what =
      latest.sale.captured > 0
        ? t`The buyer of order #${orderNumber} gets ${total} back on their card.`
        : t`Order #${orderNumber} for ${total} will not be sent. Nothing has been paid yet.`
    const isSure = await askFirst({
      title: t`Cancel this order?`,
      message: [latest.change, what].filter(Boolean).join(' '),
      no: t`Keep it`,
      yes: t`Cancel the order`,
      isDestructive: true,
    })
    if (!isSure) return
    playHaptic('Medium')
    try {
      await move({status: 'cancelled'})
    } catch (error) {
      tellRefusal(error, t`The order could not be cancelled.`)
    }
  }
  return <CancelButton isBusy={isBusy} onPress={() => once(handleCancel)} />
}

/** By whoever ordered it. */
export function BuyerCancelButton({order}: Pick<Props, 'order'>) {
  const {isBusy, ask} = useBuyerCancel(order)
  return <CancelButton isBusy={isBusy} onPress={ask} />
}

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
