import {useLingui} from '@lingui/react/macro'
import type {OrderStatus} from '@/lib/trade/api/types'

/** What the button says that brings an order there. `isFetched`: its buyer comes for it as soon as it is confirmed. */
export function useStepLabels(isFetched = false): {[Status in OrderStatus]?: string} {
  const {t} = useLingui()
  return {
    confirmed: isFetched ? t`Yes, it can be picked up` : t`Confirm the order`,
    shipped: t({message: 'Send it', context: 'A parcel'}),
    delivered: t`It has arrived`,
    completed: t`Close the order`,
    preparing: t`Start cooking`,
    ready: t`It is ready`,
    picked_up: t`It was picked up`,
    out_for_delivery: t`Give it to the courier`,
  }
}
