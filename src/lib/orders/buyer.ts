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

export const isGuest = ({buyerDid = ''}: CommerceOrder) => buyerDid.startsWith('did:guest:')

/** Whether the buyer has a page of their own in the app. */
export const hasAccount = (order: CommerceOrder) =>
  !isGuest(order) && Boolean(order.buyerDid?.startsWith('did:'))
