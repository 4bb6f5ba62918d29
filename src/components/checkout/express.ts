import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import * as Dialog from '@/components/Dialog'
import type {SavedAddress} from '@/lib/api/mirvak/commerce/types'
import {useSavedAddressesQuery} from '@/state/queries/commerce/addresses'
import {useEmailVerificationQuery} from '@/state/queries/commerce/payments'
import {defaultAddressOf} from './delivery'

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
  sellerDid: string
  /** The post that led here. */
  attributionUri?: string
  attributionType?: string
  attributionSource?: string
}

const item = createStore<ExpressCheckoutItem | undefined>(undefined)
const selected = createStore<SavedAddress | undefined>(undefined)

registerAccountReset('express checkout', () => {
  item.set(undefined)
  selected.set(undefined)
})

const NO_ADDRESSES: SavedAddress[] = []

/** What the express checkout knows of its buyer, and what is bought with it. */
export function useExpressBuyer() {
  const {data: savedAddresses = NO_ADDRESSES} = useSavedAddressesQuery()
  const {data: verification} = useEmailVerificationQuery()
  const emailVerified = verification?.verified === true
  return {
    /** Somebody whose address and e-mail are known buys with one more tap. */
    isReady: savedAddresses.length > 0 && emailVerified,
    defaultAddress: defaultAddressOf(savedAddresses),
    savedAddresses,
    emailVerified,
    email: verification?.email ?? undefined,
    currentItem: item.useValue(),
    selectedAddress: selected.useValue(),
    selectAddress: (address: SavedAddress) => selected.set(address),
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
      selected.set(buyer.defaultAddress)
      sheetControl.open()
    },
  }
}
