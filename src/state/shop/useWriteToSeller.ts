import {useDelayedLoading} from '@/lib/async/slow-values'
import {isBlockedOrBlocking} from '@/lib/records/relation'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useRequireAuth, useSession} from '@/state/session'

/** So long nobody is offered what a block would take away again. */
const WAITS_MS = 2000

/**
 * `write` opens the chat with whoever sells it. There is none for the seller, nor where one has blocked the other.
 * While that is still to be heard, `isAwaited` keeps its place.
 */
export function useWriteToSeller(sellerDid: string): {write?: () => void; isAwaited: boolean} {
  const {openChat} = useOpenChat(sellerDid)
  const requireAuth = useRequireAuth()
  const {data: seller, isLoading} = useProfileQuery({did: sellerDid})
  const mayWait = useDelayedLoading(WAITS_MS, !seller)
  const isOwn = useSession().currentAccount?.did === sellerDid
  if (isOwn || (seller && isBlockedOrBlocking(seller))) return {isAwaited: false}
  if (!seller && isLoading && mayWait) return {isAwaited: true}
  return {write: () => requireAuth(() => void openChat()), isAwaited: false}
}
