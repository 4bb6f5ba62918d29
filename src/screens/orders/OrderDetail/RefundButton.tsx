import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {useRefundOrderMutation} from '@/state/orders/queries/orders'
import {askFirst} from '@/state/shell/ask-first'

interface Props {
  orderId: string
  orderNumber: string
  amountLabel: string
}

/** Gives the buyer the money back, once. */
export function RefundButton({orderId, orderNumber, amountLabel}: Props) {
  const {t} = useLingui()
  const {mutateAsync, isPending: isBusy} = useRefundOrderMutation()
  const {once} = useOnce()
  const label = isBusy ? t`Refunding…` : t`Refund ${amountLabel}`

  const refund = async () => {
    const isSure = await askFirst({
      title: t`Refund ${amountLabel}?`,
      message: t`The buyer of order #${orderNumber} gets ${amountLabel} back on their card.`,
      no: t`Cancel`,
      yes: t`Refund`,
      isDestructive: true,
    })
    if (!isSure) return
    try {
      await mutateAsync({orderId, reason: 'Seller-initiated refund'})
      Toast.show(t`${amountLabel} went back to the buyer`, {type: 'success'})
    } catch (error) {
      Toast.showError(error, textOf(error, t`The refund did not work.`))
    }
  }
  return (
    <Button
      testID="refundOrder"
      label={label}
      accessibilityHint={t`Asks first`}
      size="small"
      color="negative_subtle"
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={() => once(refund)}
    >
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}
