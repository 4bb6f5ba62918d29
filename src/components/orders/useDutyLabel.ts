import {useLingui} from '@lingui/react/macro'
import {type Duty, isDuty} from '@/lib/jobs/duty'

/** What a duty is called. */
export function useDutyLabel() {
  const {t} = useLingui()
  const labels: Record<Duty, string> = {
    delivery: t`Delivery`,
    packing: t({message: 'Packing', context: 'What somebody does with an order'}),
    cash_collection: t`Collecting the cash`,
    prep: t({message: 'Preparing', context: 'What somebody does with an order'}),
  }
  return (duty: unknown) => (isDuty(duty) ? labels[duty] : String(duty ?? ''))
}
