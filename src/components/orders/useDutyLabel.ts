import {useLingui} from '@lingui/react/macro'
import {type Duty, isDuty} from '@/lib/team/duty'

/** What the duties are called. */
export function useDutyLabels(): Record<Duty, string> {
  const {t} = useLingui()
  return {
    delivery: t`Delivery`,
    packing: t({message: 'Packing', context: 'What somebody does with an order'}),
    cash_collection: t`Collecting the cash`,
    prep: t({message: 'Preparing', context: 'What somebody does with an order'}),
  }
}

/** The same for what may be none of them. */
export function useDutyLabel() {
  const labels = useDutyLabels()
  return (duty: unknown) => (isDuty(duty) ? labels[duty] : String(duty ?? ''))
}
