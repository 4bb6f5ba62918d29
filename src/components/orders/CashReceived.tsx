import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Toast from '@/components/Toast'
import {writePrice} from '@/lib/currency/currency'
import {stepsToDelivered} from '@/lib/orders/cash'
import {isolated} from '@/lib/strings/text'
import type {Job} from '@/lib/team/api/jobs'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useMoves} from '@/state/orders/useMoves'
import {useTellRefusal} from '@/state/orders/useRefusal'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'

interface Props {
  order: CommerceOrder
  /** Of whoever brought it. */
  job: Job
}

/** Whoever brought the order says that they have the money; the owner says that it has arrived. */
export function CashReceived({order, job}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const tellRefusal = useTellRefusal()
  const {isBusy, move, once} = useMoves(order)
  const orderNumber = order.orderNumber ?? order.id
  const total = writePrice(order.total, order.currency)
  const name = job.assignedName && isolated(job.assignedName)
  const confirm = async () => {
    const isSure = await askFirst({
      title: t`Have you got the money?`,
      message: name
        ? t`${name} collected ${total} for order #${orderNumber}.`
        : t`${total} was collected for order #${orderNumber}.`,
      no: t`Not yet`,
      yes: t`Yes, I have it`,
    })
    if (!isSure) return
    playHaptic('Medium')
    try {
      for (const status of stepsToDelivered(order)) await move({status})
      Toast.show(t`The order is delivered`, {type: 'success'})
    } catch (error) {
      tellRefusal(error, t`The order could not be moved on.`)
    }
  }
  return (
    <Button
      testID="cashReceived"
      label={t`Cash received`}
      size="large"
      color="success"
      disabled={isBusy}
      onPress={() => once(confirm)}
    >
      <ButtonText>{t`Cash received`}</ButtonText>
    </Button>
  )
}
