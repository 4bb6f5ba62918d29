import {sellerStoreOf} from '@/lib/orders/message'
import type {Sale} from '@/lib/orders/sale'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/** The shop that something was sold in: the account's own, or one that it works for. */
export function useShop({sellerDid}: Pick<Sale, 'sellerDid'>) {
  const {currentAccount} = useSession()
  const own = currentAccount?.did ?? ''
  const isOwn = !sellerDid || sellerDid === own
  const {data: profile} = useStoreProfileQuery(isOwn ? own : sellerDid)
  const {data: jobs} = useMyStaffMembershipsQuery({enabled: !isOwn})
  const role = jobs?.find(({storeDid, isActive}) => isActive && storeDid === sellerDid)?.role
  return {
    /** What a message to the buyer says of it. */
    store: sellerStoreOf(profile, isOwn ? currentAccount?.handle : undefined),
    canAnswer: isOwn || (!!role && role !== 'viewer'),
  }
}
