import {useOpenChat} from '@/state/messages/useOpenChat'
import {useRequireAuth, useSession} from '@/state/session'

/** Opens the chat with whoever sells it; nothing for the seller. */
export function useWriteToSeller(sellerDid: string) {
  const {openChat} = useOpenChat(sellerDid)
  const requireAuth = useRequireAuth()
  const isOwn = useSession().currentAccount?.did === sellerDid
  return isOwn ? undefined : () => requireAuth(() => void openChat())
}
