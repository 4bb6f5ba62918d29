import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {useReading} from '@/components/kit/reading'
import {AtRest} from '@/components/layer/Layer'
import {CashReceived} from '@/components/orders/CashReceived'
import {ShippingDialog} from '@/components/orders/ShippingDialog'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isCashHandOver} from '@/lib/orders/cash'
import {isSale} from '@/lib/orders/paid'
import {canHandOver, canRefund} from '@/lib/orders/rights'
import {ORDER_STATUSES} from '@/lib/orders/statuses'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useAdvance} from '@/state/orders/useAdvance'
import {useCashJob} from '@/state/orders/useCashJob'
import {useTroubleOf} from '@/state/orders/useTroubleOf'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {RefundButton} from './RefundButton'

interface Props {
  order: CommerceOrder
  orderNumber: string
  total: string
}

/** What whoever runs the shop can do with the order now. */
export function SellerPanel({order, orderNumber, total}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const playHaptic = useHaptics()
  const shipping = useDialogControl()
  const {next, label, isBusy, once, go, hasCash, press} = useAdvance(order, shipping.open)
  const hasRefund = canRefund(order)
  const cash = useCashJob(order)
  const isHandedOver = !cash && canHandOver(order, next)
  const isUnnumbered = order.status === 'shipped' && !order.trackingNumber

  const handOver = async () => {
    const isCash = isCashHandOver(order, 'delivered')
    const isSure = isCash
      ? await hasCash('delivered')
      : await askFirst({
          title: t`Does the buyer have it?`,
          message: t`Order #${orderNumber} then counts as delivered, without being sent.`,
          no: t`Not yet`,
          yes: t`Yes, it was handed over`,
        })
    if (!isSure) return
    playHaptic('Medium')
    await go('delivered', t`The order is delivered`)
  }

  const isDone = !next && !hasRefund
  const {isOpen, isPromisedAnew} = useTroubleOf(order, false, isDone)
  const isEnd = !!next && ORDER_STATUSES.done.includes(next)
  const hasMore = isUnnumbered || isHandedOver || hasRefund
  return (
    <AtRest testID="sellerPanel" of={[cash?.id, order.status]} style={a.gap_md}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
        {next || !hasRefund ? t`What comes next` : t`Refund`}
      </Text>
      {isDone && (
        <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
          {!isSale(order)
            ? t`Nothing: the buyer has not paid.`
            : isOpen
              ? t`Something is still open. See below.`
              : isPromisedAnew
                ? t`You promised to send another one.`
                : t`Nothing. All is done.`}
        </Text>
      )}
      {cash && <CashReceived order={order} job={cash} />}
      {!cash && next && label && (
        <Button
          testID="advanceOrder"
          label={label}
          size="large"
          color={isEnd ? 'success' : 'primary'}
          aria-busy={isBusy}
          disabled={isBusy}
          onPress={press}
        >
          {isEnd && <ButtonIcon icon={Check} />}
          <ButtonText>{label}</ButtonText>
        </Button>
      )}
      {hasMore && (
        <View style={[row, a.flex_wrap, a.gap_sm]}>
          {isUnnumbered && (
            <Button
              testID="addTracking"
              label={t`Add the tracking number`}
              size="small"
              color="secondary"
              disabled={isBusy}
              onPress={shipping.open}
            >
              <ButtonText>{t`Add the tracking number`}</ButtonText>
            </Button>
          )}
          {isHandedOver && (
            <Button
              testID="handOver"
              label={t`It was handed over`}
              accessibilityHint={t`Asks first`}
              size="small"
              color="secondary"
              disabled={isBusy}
              onPress={() => once(handOver)}
            >
              <ButtonText>{t`It was handed over`}</ButtonText>
            </Button>
          )}
          {hasRefund && (
            <RefundButton orderId={order.id} orderNumber={orderNumber} amountLabel={total} />
          )}
        </View>
      )}
      <ShippingDialog control={shipping} order={order} />
    </AtRest>
  )
}
