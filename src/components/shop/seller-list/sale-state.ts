import {useLingui} from '@lingui/react/macro'
import type {Tone} from '@/components/studio-kit/tones'
import {withQuantity} from '@/lib/orders/quantity'
import type {Sale, SaleState} from '@/lib/orders/sale'
import {SELLER_LABELS} from '@/lib/shop/market/order-status'

export function useSaleStateLabels(): Record<SaleState, string> {
  const {t} = useLingui()
  return {
    to_confirm: t`To confirm`,
    open: t(SELLER_LABELS.confirmed),
    paid: t(SELLER_LABELS.paid),
    refused: t({message: 'Declined', context: 'A sale, by its seller'}),
    no_show: t`Did not come`,
    cancelled: t(SELLER_LABELS.cancelled),
  }
}

const TONES: Record<SaleState, Tone> = {
  to_confirm: 'warning',
  open: 'accent',
  paid: 'positive',
  refused: 'negative',
  no_show: 'negative',
  cancelled: 'muted',
}

/** How a sale stands. What an order's own status tells better is said in its words. */
export function useSaleStatus() {
  const {t} = useLingui()
  const labels = useSaleStateLabels()
  return ({kind, state, status}: Sale): {label: string; tone: Tone} => {
    // It stands at another time.
    if (status === 'rescheduled') return {label: t`Moved`, tone: 'muted'}
    const isArgued = status === 'disputed'
    const isVague =
      state === 'open' || state === 'cancelled' || isArgued || status === 'partially_refunded'
    const known = kind === 'order' && Object.hasOwn(SELLER_LABELS, status)
    const own = isVague && known && SELLER_LABELS[status as keyof typeof SELLER_LABELS]
    return {label: own ? t(own) : labels[state], tone: isArgued ? 'muted' : TONES[state]}
  }
}

/** What was sold, and how many of it. */
export function useSaleTitle() {
  const {t, i18n} = useLingui()
  return ({kind, title, quantity}: Sale): string => {
    const name = title || (kind === 'booking' ? t`A booking` : t`An order`)
    return withQuantity(name, quantity, i18n)
  }
}
