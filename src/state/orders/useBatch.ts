import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useOnce} from '@/base/useOnce'
import {kindOf} from '@/lib/errors/kinds'
import {getOrder} from '@/lib/orders/api/orders'
import {hasAccount} from '@/lib/orders/buyer'
import {type Letter, TARGETS} from '@/lib/orders/shared-moves'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'
import {runBatch} from '@/lib/trade/batch'
import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {showStanding} from '@/state/orders/queries/orders'
import {moveOrder} from '@/state/orders/queries/sales/move-order'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import * as Toast from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/** The answer can get lost although the order was moved: then the order itself tells. */
async function moveSurely(
  order: CommerceOrder,
  status: OrderStatus,
): Promise<Partial<CommerceOrder>> {
  try {
    return (await moveOrder(order, {status})) ?? {status}
  } catch (error) {
    const now = kindOf(error) === 'refused' ? undefined : await getOrder(order.id)
    if (now?.status !== status) throw error
    return now
  }
}

/** Moves the chosen orders, one after the other. One that is refused stays as it is. */
export function useBatch(chosen: readonly CommerceOrder[], onDone: () => void) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const queryClient = useQueryClient()
  const {isBusy, once} = useOnce()
  const all = chosen.length

  const isSure = async (letter: Letter) => {
    switch (letter) {
      case 'X':
        return askFirst({
          title: t`${plural(all, {one: 'Cancel # order?', other: 'Cancel # orders?'})}`,
          message: chosen.every(hasAccount)
            ? t`The buyers will be told. Those who paid by card will get their money back.`
            : t`Some have no account here: tell them yourself. Those who paid by card will get their money back.`,
          no: t`Keep them`,
          yes: t`Cancel`,
          isDestructive: true,
        })
      case 'K':
        return askFirst({
          title: t`${plural(all, {one: 'Is # order paid?', other: 'Are # orders paid?'})}`,
          message: t`Some are paid in cash. They count as paid once they are delivered.`,
          no: t`Not yet`,
          yes: t`Delivered and paid`,
        })
      default:
        return true
    }
  }

  const go = async (letter: Letter) => {
    const status = TARGETS[letter]
    const moved = new Map<string, Partial<CommerceOrder>>()
    const {done, isLeft} = await runBatch(chosen, async order => {
      moved.set(order.id, await moveSurely(order, status))
    })
    if (isLeft) return
    onDone()
    // The next ones are chosen among these at once, and what a search has found is not read anew.
    for (const [id, now] of moved) showStanding(queryClient, id, now)
    playHaptic('Medium')
    if (done === all) {
      Toast.show(t`${plural(done, {one: '# order moved on', other: '# orders moved on'})}`, {
        type: 'success',
      })
    } else if (done) {
      Toast.show(t`${done} of ${all} orders moved on. The others stay as they were.`, {
        type: 'error',
      })
    } else {
      Toast.show(
        t`${plural(all, {one: '# order could not be moved on', other: '# orders could not be moved on'})}`,
        {type: 'error'},
      )
    }
    void refresh(queryClient, [KEYS.order, ...AFTER_A_SALE])
  }

  return {
    isBusy,
    handleBatch: (letter: Letter) =>
      once(async () => {
        playHaptic('Light')
        if (await isSure(letter)) await go(letter)
      }),
  }
}

export type Batch = ReturnType<typeof useBatch>
