import {isBlockedOrBlocking} from '@/lib/records/relation'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useRequireAuth, useSession} from '@/state/session'

/** Opens the chat with whoever sells it. There is none for the seller, nor where one has blocked the other. */
export function useWriteToSeller(sellerDid: string) {
  const {openChat} = useOpenChat(sellerDid)
  const requireAuth = useRequireAuth()
  const {data: seller} = useProfileQuery({did: sellerDid})
  const isOwn = useSession().currentAccount?.did === sellerDid
  if (isOwn || (seller && isBlockedOrBlocking(seller))) return
  return () => requireAuth(() => void openChat())
}
