import {useLingui} from '@lingui/react/macro'
import {DANGER, INFO, PURPLE, SUCCESS, WARNING} from '@/components/theme'

/** What can be wrong, in the order in which it is offered. */
export const REASONS = [
  {key: 'damaged', emoji: '📦💥'},
  {key: 'wrong_item', emoji: '🔄'},
  {key: 'not_received', emoji: '📭'},
  {key: 'defective', emoji: '⚠️'},
  {key: 'counterfeit', emoji: '🚫'},
  {key: 'other', emoji: '💬'},
] as const
type DisputeReason = (typeof REASONS)[number]['key']

export function useReasonLabels(): Record<DisputeReason, string> {
  const {t} = useLingui()
  return {
    damaged: t`It arrived damaged`,
    wrong_item: t`It is the wrong thing`,
    not_received: t`It never arrived`,
    defective: t`It does not work`,
    counterfeit: t`It is a fake`,
    other: t`Something else`,
  }
}

export const STATUS_COLORS = {
  open: WARNING,
  pending: WARNING,
  escalated: DANGER,
  under_review: INFO,
  seller_responded: PURPLE,
  resolved: SUCCESS,
  closed: '#8E8E93',
  dispute_won: SUCCESS,
  dispute_lost: DANGER,
}
export type DisputeStatus = keyof typeof STATUS_COLORS

export function useStatusLabels(): Record<DisputeStatus, string> {
  const {t} = useLingui()
  return {
    open: t({message: 'Open', context: 'A dispute'}),
    pending: t({message: 'Pending', context: 'A dispute'}),
    escalated: t({message: 'Escalated', context: 'A dispute'}),
    under_review: t`Being looked at`,
    seller_responded: t`The shop has answered`,
    resolved: t({message: 'Settled', context: 'A dispute'}),
    closed: t({message: 'Closed', context: 'A dispute'}),
    dispute_won: t`Decided for the shop`,
    dispute_lost: t`Decided for the buyer`,
  }
}

export function useResolutionLabels(): Record<string, string> {
  const {t} = useLingui()
  return {
    full_refund: t`All the money goes back`,
    partial_refund: t`A part of the money goes back`,
    replacement: t`The shop sends another one`,
    rejected: t({message: 'Declined', context: 'A dispute'}),
    withdrawn: t({message: 'Withdrawn', context: 'A dispute'}),
  }
}
