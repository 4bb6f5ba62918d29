import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnceEach} from '@/base/once'
import {timeout} from '@/lib/async/wait'
import {readFoodOrderRow} from '@/lib/food/api/requests'
import {foodOrderExtras} from '@/lib/food/order'
import {nextFoodStatus} from '@/lib/food/status'
import {isCashHandOver} from '@/lib/orders/cash'
import {SELLER_LABELS} from '@/lib/shop/market/order-status'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'
import {announce} from '@/platform/accessibility'
import {useMoveFoodOrderMutation} from '@/state/food/queries/orders'
import {useTellRefusal} from '@/state/orders/useRefusal'
import {useHaptics} from '@/state/preferences/useHaptics'

/** The next step stands on the same button: a second tap that was meant for the last one does nothing. */
const RESTS_MS = 600

interface Pending {
  kind: 'cash'
  order: CommerceOrder
  next: OrderStatus
}

/** The kitchen's steps, each order's by itself. One that hands over a meal for cash asks for the money first. */
export function useSteps(askForCash: () => void) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const tellRefusal = useTellRefusal()
  const {mutateAsync} = useMoveFoodOrderMutation()
  const [once] = useState(() => createOnceEach<void>())
  const [busy, setBusy] = useState<readonly string[]>([])
  const [pending, setPending] = useState<Pending>()

  const move = ({id: orderId}: CommerceOrder, status: OrderStatus) =>
    once(orderId, async () => {
      setBusy(now => [...now, orderId])
      playHaptic('Medium')
      try {
        await mutateAsync({orderId, status})
        announce(t(SELLER_LABELS[status]))
      } catch (error) {
        // The answer can get lost although the kitchen was heard.
        const now = await readFoodOrderRow(orderId).catch(() => null)
        if (now?.status !== status) tellRefusal(error, t`The order could not be moved on.`)
      }
      await timeout(RESTS_MS)
      setBusy(now => now.filter(id => id !== orderId))
    })

  const advance = (order: CommerceOrder) => {
    const next = nextFoodStatus(order.status, foodOrderExtras(order).fulfillment)
    if (!next || busy.includes(order.id)) return
    if (!isCashHandOver(order, next)) return void move(order, next)
    setPending({kind: 'cash', order, next})
    askForCash()
  }
  return {
    busy,
    advance,
    pending,
    confirm: () => {
      if (pending) void move(pending.order, pending.next)
    },
  }
}
