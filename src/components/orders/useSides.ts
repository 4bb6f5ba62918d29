import type {StaffRole} from '@/lib/team/api/staff'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'

const MANAGERS: StaffRole[] = ['owner', 'admin', 'orders_manager']

/** What the signed-in account has to do with an order. */
export function useSides({sellerDid, buyerDid}: CommerceOrder) {
  const did = useSession().currentAccount?.did
  const isOwn = !!did && sellerDid === did
  const isBuyer = !!did && buyerDid === did
  const {data: shops = []} = useMyStaffMembershipsQuery({enabled: !isOwn && !isBuyer})
  const isTrusted = shops.some(
    ({storeDid, role, isActive}) => storeDid === sellerDid && isActive && MANAGERS.includes(role),
  )
  return {isBuyer, isOwn, canManage: isOwn || isTrusted}
}
