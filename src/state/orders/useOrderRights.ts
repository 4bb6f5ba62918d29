import {mayManageOrders} from '@/lib/orders/rights'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'

/** What the signed-in account has to do with an order. */
export function useOrderRights({sellerDid, buyerDid}: CommerceOrder) {
  const did = useSession().currentAccount?.did
  const isBuyer = !!did && buyerDid === did
  const {data: shops = []} = useMyStaffMembershipsQuery({
    enabled: !isBuyer && !!sellerDid && did !== sellerDid,
  })
  // Whoever buys where they work is a buyer there like any other.
  const works = isBuyer ? [] : shops
  // Where nobody says who sells, an order that somebody else has placed is on show for its seller.
  const canManage = sellerDid
    ? mayManageOrders(sellerDid, did ?? '', works)
    : !!buyerDid && !isBuyer
  return {isBuyer, canManage: !!did && canManage}
}
