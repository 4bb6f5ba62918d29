/*
 * Tells whether the signed-in account bought an order, sells it, or may manage it as active staff
 * of its store.
 */
import type {CommerceOrder} from '@/lib/api/mirvak/commerce/types'
import type {StaffRole} from '@/lib/api/mirvak/staff'
import {useMyStaffMembershipsQuery} from '@/state/queries/bookings/staff'
import {useSession} from '@/state/session'

const MANAGERS: StaffRole[] = ['owner', 'admin', 'orders_manager']

/** What the signed-in account has to do with an order. */
export function useSides({sellerDid, buyerDid}: CommerceOrder) {
  const did = useSession().currentAccount?.did
  const isOwn = !!did && sellerDid === did
  const isBuyer = !!did && buyerDid === did
  // Memberships are asked for only when neither side is its own; until they load, shops is empty
  // and grants nothing.
  const {data: shops = []} = useMyStaffMembershipsQuery({enabled: !isOwn && !isBuyer})
  const isTrusted = shops.some(
    ({storeDid, role, isActive}) => storeDid === sellerDid && isActive && MANAGERS.includes(role),
  )
  return {isBuyer, isOwn, canManage: isOwn || isTrusted}
}
