import {useLingui} from '@lingui/react/macro'
import type {CommerceOrder} from '@/lib/trade/api/types'

interface Profile {
  displayName?: string
  handle?: string
}

/** What a seller calls the buyer of an order. */
export function useBuyerName() {
  const {t} = useLingui()
  return (order: CommerceOrder, profile?: Profile): string => {
    const {buyerDisplayName, buyerHandle, guestEmail, shippingAddress, buyerDid = ''} = order
    const told = [
      buyerDisplayName,
      buyerHandle,
      profile?.displayName,
      profile?.handle,
      shippingAddress?.name,
      guestEmail,
      shippingAddress?.phone,
    ].find(name => name?.trim())
    if (told) return told
    if (buyerDid.startsWith('did:guest:')) return t({message: 'Guest', context: 'A buyer'})
    return buyerDid.startsWith('did:') ? t`Customer` : t`Buyer without an account`
  }
}

/** Whether the buyer has a page of their own in the app. */
export const hasAccount = ({buyerDid = ''}: CommerceOrder) =>
  buyerDid.startsWith('did:') && !buyerDid.startsWith('did:guest:')
