import {useLingui} from '@lingui/react/macro'
import {money} from '@/components/trade/money'
import {depositOf} from '@/lib/bookings/cancellation'

interface Terms {
  paymentMode?: string | null
  depositType?: string | null
  depositValue?: number | null
  currency?: string | null
}

/** What a button says that leads to the card: the deposit, where it is due and known. */
export function usePayWords() {
  const {t} = useLingui()
  return (terms: Terms, total: number | undefined): string | undefined => {
    const cents = Math.min(depositOf(terms, (total ?? 0) * 100), (total ?? 0) * 100)
    if (!cents) return
    const sum = money(cents / 100, terms.currency)
    return t`Pay ${sum}`
  }
}
