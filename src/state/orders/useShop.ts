import {sellerStoreOf} from '@/lib/orders/message'
import type {Sale} from '@/lib/orders/sale'
import {managesOrders, serves} from '@/lib/team/rights'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/**
 * The shop that something was sold in: the account's own, or one that it works for. Whoever buys where they work is a
 * buyer there like any other.
 */
export function useShop({kind, sellerDid}: Pick<Sale, 'kind' | 'sellerDid'>, buyerDid?: string) {
  const {currentAccount} = useSession()
  const own = currentAccount?.did ?? ''
  const isOwn = !sellerDid || sellerDid === own
  const {data: profile} = useStoreProfileQuery(isOwn ? own : sellerDid)
  const {data: jobs} = useMyStaffMembershipsQuery({enabled: !isOwn})
  const job = jobs?.find(({storeDid, isActive}) => isActive && storeDid === sellerDid)
  const mayAnswer = kind === 'order' ? managesOrders : serves
  return {
    /** What a message to the buyer says of it. */
    store: sellerStoreOf(profile, isOwn ? currentAccount?.handle : undefined),
    /** Its country. */
    home: profile?.sellerCountry || profile?.country,
    /** Visits are for all who serve there, orders for those who look after them. */
    canAnswer: isOwn || (!!job && buyerDid !== own && mayAnswer(job)),
  }
}
