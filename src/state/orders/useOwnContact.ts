import {ownContactOf} from '@/lib/orders/own-contact'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import type {SavedAddress} from '@/lib/trade/api/types'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'

/** Tells whom to ask for when it is the buyer, as far as their account or one of their addresses knows. */
export function useOwnContact() {
  const {email, handle} = useSession().currentAccount ?? {}
  const name = sanitizeDisplayName(useCurrentAccountProfile()?.displayName)
  return (addresses: readonly SavedAddress[]) => ownContactOf({name, handle, email}, addresses)
}
