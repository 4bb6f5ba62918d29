import {useLingui} from '@lingui/react/macro'
import type {Tone} from '@/components/studio-kit/tones'
import type {OrderReturn, ReturnReason} from '@/lib/orders/api/returns'

type ReturnStatus = OrderReturn['status']

/** How something stands that goes back to its seller. */
export function useReturnStatusLabels(): Record<ReturnStatus, string> {
  const {t} = useLingui()
  return {
    pending: t({message: 'Asked for', context: 'A return'}),
    approved: t({message: 'Approved', context: 'A return'}),
    rejected: t({message: 'Declined', context: 'A return'}),
    shipped_back: t({message: 'On its way back', context: 'A return'}),
    received: t({message: 'Back at the shop', context: 'A return'}),
    refunded: t({message: 'Refunded', context: 'A return'}),
    closed: t({message: 'Closed', context: 'A return'}),
  }
}

export const RETURN_TONES: Record<ReturnStatus, Tone> = {
  pending: 'warning',
  approved: 'accent',
  shipped_back: 'accent',
  received: 'accent',
  rejected: 'negative',
  refunded: 'purple',
  closed: 'muted',
}

export function useReturnReasonLabels(): Record<ReturnReason, string> {
  const {t} = useLingui()
  return {
    defective: t`It is broken, or does not work`,
    wrong_item: t`It is not what was ordered`,
    not_as_described: t`It is not as described`,
    changed_mind: t`It is no longer wanted`,
    other: t`Something else`,
  }
}
