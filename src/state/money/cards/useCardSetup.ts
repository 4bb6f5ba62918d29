import {useQueryClient} from '@tanstack/react-query'
import {whileSignedIn} from '@/state/cache/toggle'
import {type CardOutcome, runCardSheet, useSafeStripe} from '@/state/money/cards/sheet'
import {useCreateSetupIntentMutation} from '@/state/money/queries/payments'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

/** The backend hears of a new card from the processor, a moment after the sheet has closed. */
const APPEARS_WITHIN_MS = [0, 1500, 3000, 5000, 10_000]

type SetupOutcome = (CardOutcome & {paymentMethodId?: string}) | {is: 'notStarted'; error?: unknown}

/** Opens the processor's sheet to keep a card, and looks for the card afterwards. It never throws. */
export function useCardSetup() {
  const stripe = useSafeStripe()
  const queryClient = useQueryClient()
  const {mutateAsync: createSetupIntent} = useCreateSetupIntentMutation()
  return async (): Promise<SetupOutcome> => {
    const isCurrent = whileSignedIn()
    let error: unknown
    const intent = await createSetupIntent().catch(refusal => {
      error = refusal
    })
    if (!isCurrent()) return {is: 'cancelled'}
    if (!intent?.clientSecret) return {is: 'notStarted', error}
    const outcome = await runCardSheet(stripe, intent, 'setup')
    // The card is its owner's. Whoever has the phone by now must not get it.
    if (!isCurrent()) return {is: 'cancelled'}
    if (outcome.is !== 'paid') return outcome
    for (const ms of APPEARS_WITHIN_MS) {
      setTimeout(() => void refresh(queryClient, [COMMERCE_QUERY_KEYS.savedPaymentMethods]), ms)
    }
    return {...outcome, paymentMethodId: intent.paymentMethodId}
  }
}
