/*
 * Returns a function that splits a payout into short texts, with missing parts left falsy so that
 * callers can filter them out.
 */
import {useLingui} from '@lingui/react/macro'
import {usePaidVia} from '@/components/money/money-shell/paid-via'
import type {Payout} from '@/lib/money/api/payouts'
import {dayOf, isByProcessor} from '@/lib/money/payouts'

/** Gives how and when a payout was made, part by part. */
export function usePayoutFacts() {
  const {t} = useLingui()
  const paidVia = usePaidVia()
  // The order of the keys matters: PayoutRow joins the values just as they are listed here.
  return (payout: Payout) => {
    const {disbursementMethod, method, requestedAt, arrivalDate} = payout
    // Without a day the empty value is passed on, so the word "arrival" does not stand alone.
    const arrival = dayOf(arrivalDate)
    return {
      way: disbursementMethod
        ? paidVia(disbursementMethod)
        : isByProcessor(payout)
          ? 'Stripe'
          : t`By hand`,
      instant: method === 'instant' ? t({message: 'instant', context: 'A payout'}) : '',
      asked: dayOf(requestedAt),
      arrival: arrival && t`arrival ${arrival}`,
    }
  }
}
