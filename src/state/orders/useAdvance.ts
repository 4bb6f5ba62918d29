import {useLingui} from '@lingui/react/macro'
import {attempt} from '@/base/attempt'
import {isCashHandOver} from '@/lib/orders/cash'
import {isFetchedOrder} from '@/lib/orders/goods'
import {nextStepOf} from '@/lib/orders/next-step'
import {sellerLabelOf} from '@/lib/shop/market/order-status'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'
import {announce} from '@/platform/accessibility'
import {useKeptConfirm} from '@/state/orders/kept-confirm'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import * as Toast from '@/state/shell/toasts'
import {useCashQuestion} from './useCashQuestion'
import {useMoves} from './useMoves'
import {useTellRefusal} from './useRefusal'
import {useStepLabels} from './useStepLabels'

/**
 * The seller's next step with an order. `onShip` asks how it is sent, and sends it. An order's own page says by itself
 * where it stands now; for a row of a list it is said here.
 */
export function useAdvance(order: CommerceOrder, onShip: () => void, isRow = false) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const labels = useStepLabels(order)
  const tellRefusal = useTellRefusal()
  const cashQuestion = useCashQuestion()
  const {isBusy, move, once} = useMoves(order)
  const next = nextStepOf(order)
  const kept = useKeptConfirm('order', order.id)
  // What its buyer came for has not arrived anywhere.
  const step = next === 'delivered' && isFetchedOrder(order) ? 'picked_up' : next

  const go = async (status: OrderStatus, done?: string) => {
    await attempt(
      async () => {
        const step = () => move({status})
        const outcome = await (status === 'confirmed' ? kept.send(step) : step())
        if (outcome === 'kept') return
        playHaptic('Medium')
        const confirmedAt = order.confirmedAt ?? new Date().toISOString()
        const stands = sellerLabelOf({...order, status, confirmedAt})
        if (done) Toast.show(done, {type: 'success'})
        else if (isRow && stands) announce(t(stands))
      },
      error => tellRefusal(error, t`The order could not be moved on.`),
    )
  }
  /** Whether the money is there, which only the seller knows. */
  const hasCash = (status: OrderStatus) => askFirst(cashQuestion(order, status))
  const advance = async () => {
    if (!next) return
    playHaptic('Light')
    if (next === 'shipped') return onShip()
    if (isCashHandOver(order, next) && !(await hasCash(next))) return
    await go(next, next === 'completed' ? t`The order is closed` : undefined)
  }
  return {
    next,
    label: isBusy
      ? t`One moment…`
      : kept.isWaiting
        ? t`Waiting for the network`
        : step && labels[step],
    isBusy,
    once,
    go,
    hasCash,
    press: () => once(kept.isWaiting ? kept.withdraw : advance),
  }
}
