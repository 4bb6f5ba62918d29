import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import * as Dialog from '@/components/Dialog'
import type {SavedAddress} from '@/lib/trade/api/types'
import {useEmailVerificationQuery} from '@/state/money/queries/payments'
import {defaultAddressOf} from '@/state/orders/checkout/delivery'
import type {Price} from '@/state/orders/checkout/price'
import {useSavedAddressesQuery} from '@/state/orders/queries/addresses'

/** One product on its way past the basket. */
export interface ExpressCheckoutItem {
  productId: string
  productTitle: string
  productImage?: string
  /** Of one piece. */
  price: number
  currency: string
  quantity: number
  variantId?: string
  variantLabel?: string
  /** The price is the one on the product's page, which its seller can change meanwhile. */
  isListPrice?: boolean
  sellerDid: string
  /** The post that led here. */
  attributionUri?: string
  attributionType?: string
  attributionSource?: string
}

const item = createStore<ExpressCheckoutItem | undefined>(undefined)
/** Its id: the address itself can be changed while the sheet stands. */
const selected = createStore<string | undefined>(undefined)

registerAccountReset('express checkout', () => {
  item.set(undefined)
  selected.set(undefined)
})

/** The product costs something else by now. */
export const reprice = (price: Price) => item.set(now => now && {...now, ...price})

const NO_ADDRESSES: SavedAddress[] = []

/** What the express checkout knows of its buyer, and what is bought with it. */
export function useExpressBuyer() {
  const {data: savedAddresses = NO_ADDRESSES} = useSavedAddressesQuery()
  const {data: verification} = useEmailVerificationQuery()
  const emailVerified = verification?.verified === true
  const id = selected.useValue()
  return {
    /** Somebody whose address and e-mail are known buys with one more tap. */
    isReady: savedAddresses.length > 0 && emailVerified,
    defaultAddress: defaultAddressOf(savedAddresses),
    savedAddresses,
    emailVerified,
    email: verification?.email ?? undefined,
    currentItem: item.useValue(),
    selectedAddress: savedAddresses.find(address => address.id === id),
    selectAddress: (address: SavedAddress) => selected.set(address.id),
  }
}

/** `open` shows the `ExpressCheckoutSheet` that was given the `sheetControl`. */
export function useExpressCheckout() {
  const sheetControl = Dialog.useDialogControl()
  const buyer = useExpressBuyer()
  return {
    ...buyer,
    sheetControl,
    open(next: ExpressCheckoutItem) {
      item.set(next)
      selected.set(buyer.defaultAddress?.id)
      sheetControl.open()
    },
  }
}
