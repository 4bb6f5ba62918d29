import type {Booking} from '@/lib/bookings/api/record'
import type {CommerceOrder} from '@/lib/trade/api/types'

interface Profile {
  displayName?: string
  handle?: string
}

/** The first text that says something. */
export const readable = (...texts: unknown[]) =>
  texts.find((text): text is string => typeof text === 'string' && text.trim() !== '')

/** Whoever awaits a sale: the name that goes with its address and its telephone number. */
export const receiverOf = ({shippingAddress, buyerDisplayName, buyerHandle}: CommerceOrder) =>
  readable(shippingAddress?.name, buyerDisplayName, buyerHandle)

/** Who sold it, by the name that their shop has. */
export const shopOf = (
  order: Pick<CommerceOrder, 'sellerStoreName' | 'sellerDisplayName' | 'sellerHandle'>,
) => readable(order.sellerStoreName, order.sellerDisplayName, order.sellerHandle?.split('.')[0])

/** Whoever ordered, by their account; by what they wrote when they have none. */
export const buyerOf = (order: CommerceOrder, profile?: Profile) =>
  readable(
    order.buyerDisplayName,
    order.buyerHandle,
    profile?.displayName,
    profile?.handle,
    order.shippingAddress?.name,
    order.guestEmail,
    order.shippingAddress?.phone,
  )

type Buyer = Pick<CommerceOrder, 'buyerDid'>

export const isGuest = ({buyerDid = ''}: Buyer) => buyerDid.startsWith('did:guest:')

/** Whether the buyer has a page of their own in the app. */
export const hasAccount = (buyer: Buyer) =>
  !isGuest(buyer) && Boolean(buyer.buyerDid?.startsWith('did:'))

/** For a cancelled order a shop needs no way to its buyer any more: whoever has an account can be written to. */
export const hidesContact = (order: Buyer & Pick<CommerceOrder, 'status'>) =>
  order.status === 'cancelled' && hasAccount(order)

/** The same for a booking. Who was written down by their number can only be called. */
export const hidesCustomer = ({status, customerDid}: Pick<Booking, 'status' | 'customerDid'>) =>
  status.startsWith('cancelled') && hasAccount({buyerDid: customerDid})
