import {useLingui} from '@lingui/react/macro'
import {money} from '@/components/trade/money'
import {depositOf} from '@/lib/bookings/cancellation'
import {isCardSurfaceEnabled} from '@/lib/money/card-settlement'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

interface Terms {
  paymentMode?: string | null
  depositType?: string | null
  depositValue?: number | null
  currency?: string | null
}

/** How a service or a stay is paid: at a shop that takes no cards when people meet, whatever its seller wants. */
export function useTermsOf<Offer extends {sellerDid: string} | undefined>(offer: Offer): Offer {
  const {data: store} = useStoreProfileQuery(offer?.sellerDid ?? '')
  if (!offer || !store || isCardSurfaceEnabled(store)) return offer
  // Nothing is paid before, and no card is known: there is nothing to keep.
  return {
    ...offer,
    paymentMode: 'on_arrival',
    noShowFeeCents: 0,
    nonRefundableDeposit: false,
    nonRefundable: false,
  }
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
