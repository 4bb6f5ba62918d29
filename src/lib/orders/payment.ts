import {IS_IOS} from '@/env'
import {isStripeAvailable} from '@/lib/money/card-key'
import {isCardSurfaceEnabled} from '@/lib/money/card-settlement'
import {isDigital} from '@/lib/orders/goods'
import type {CommerceProduct, PaymentMethod, StoreProfile} from '@/lib/trade/api/types'

/** Where the phone's own store sells all that is digital, the app must not. */
export const isDigitalPurchaseBlocked = (deliveryMethod?: string) =>
  IS_IOS && deliveryMethod === 'digital'

/** The shop takes cards, and this app can ask for one. */
export const takesCards = (store: StoreProfile | null | undefined) =>
  isStripeAvailable && isCardSurfaceEnabled(store)

/** How something can be paid for. */
export interface PayWays {
  cod: boolean
  card: boolean
}

/** Nobody brings a file to the door, and some shops take no cash there. */
export const payWaysOf = (
  product: Pick<CommerceProduct, 'condition' | 'deliveryMethod'>,
  store: StoreProfile | null | undefined,
): PayWays => ({
  cod: !isDigital(product) && store?.codEnabled !== false,
  card: takesCards(store),
})

export const isOffered = ({cod, card}: PayWays, method: PaymentMethod) =>
  method === 'cod' ? cod : card

/** What the buyer wants, as far as it can be had; else cash, then the card. Nothing when neither can. */
export function chosenPayment(ways: PayWays, wish?: PaymentMethod): PaymentMethod | undefined {
  const order: PaymentMethod[] = wish ? [wish, 'cod', 'stripe'] : ['cod', 'stripe']
  return order.find(method => isOffered(ways, method))
}
