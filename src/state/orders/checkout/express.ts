import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {handoverOf, type Seller} from '@/lib/orders/goods'
import type {CommerceProduct, SavedAddress} from '@/lib/trade/api/types'
import {useEmailVerificationQuery} from '@/state/money/queries/payments'
import {useSavedAddressesQuery} from '@/state/orders/queries/addresses'
import {useOwnContact} from '@/state/orders/useOwnContact'
import {defaultAddressOf} from './delivery'
import type {Price} from './price'

/** One product on its way past the basket. */
export interface ExpressCheckoutItem
  extends Seller,
    Pick<CommerceProduct, 'condition' | 'deliveryMethod'> {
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
  /** The post that led here. */
  attributionUri?: string
  attributionType?: string
  attributionSource?: string
}

const item = createStore<ExpressCheckoutItem | undefined>(undefined)
/** The address's id: the address itself can be changed while the sheet stands. */
const selected = createStore<string | undefined>(undefined)

registerAccountReset('express checkout', () => {
  item.set(undefined)
  selected.set(undefined)
})

/** What is bought now, and where it goes unless its buyer says otherwise. */
export function beginExpress(next: ExpressCheckoutItem, to: SavedAddress | undefined) {
  item.set(next)
  selected.set(to?.id)
}

/** Whether that product is still, or again, the one on its way. */
export const isExpress = (productId: string) => item.get()?.productId === productId

/** The product costs something else by now. */
export const reprice = (productId: string, price: Price) =>
  item.set(now => (now?.productId === productId ? {...now, ...price} : now))

const NO_ADDRESSES: SavedAddress[] = []

/** What the express checkout knows of its buyer, and what is bought with it. */
export function useExpressBuyer() {
  const {data: savedAddresses = NO_ADDRESSES} = useSavedAddressesQuery()
  const {data: verification} = useEmailVerificationQuery()
  const emailVerified = verification?.verified === true
  const id = selected.useValue()
  const currentItem = item.useValue()
  const defaultAddress = defaultAddressOf(savedAddresses)
  const isFetched = !!currentItem && handoverOf(currentItem) === 'fetched'
  const ownContact = useOwnContact()
  /** For what is fetched any of them does: nobody chooses one, and the first can have been deleted since. */
  const selectedAddress =
    savedAddresses.find(address => address.id === id) ?? (isFetched ? defaultAddress : undefined)
  return {
    /** Somebody whose address and e-mail are known buys with one more tap. */
    isReady: savedAddresses.length > 0 && emailVerified,
    defaultAddress,
    savedAddresses,
    emailVerified,
    email: verification?.email ?? undefined,
    currentItem,
    selectedAddress,
    /** Who comes for what is fetched. */
    picksUp: isFetched ? (ownContact(savedAddresses) ?? selectedAddress) : undefined,
    selectAddress: (address: SavedAddress) => selected.set(address.id),
  }
}
