import {useLingui} from '@lingui/react/macro'
import type {Tone} from '@/components/studio-kit/tones'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {RETURN_REASONS, type ReturnReason} from '@/lib/orders/return-reasons'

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
    defective: t(RETURN_REASONS.defective),
    wrong_item: t(RETURN_REASONS.wrong_item),
    not_as_described: t(RETURN_REASONS.not_as_described),
    changed_mind: t(RETURN_REASONS.changed_mind),
    other: t(RETURN_REASONS.other),
  }
}
