import {serves} from '@/lib/team/rights'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'

/** Whose bookings the studio shows, and what the account may do with them. */
export function useServedStore() {
  const {storeDid, isOwn} = useActiveStudioStore()
  const memberships = useMyStaffMembershipsQuery({enabled: !isOwn})
  const job = memberships.data?.find(one => one.storeDid === storeDid && one.isActive)
  return {
    isOwn,
    /** Of the own store nobody has to say whose it is. */
    sellerDid: isOwn ? undefined : storeDid,
    /** Who serves customers sees their own. */
    mine: job?.role === 'stylist' || undefined,
    isKnown: isOwn || !!memberships.data,
    canServe: isOwn || (!!job && serves(job)),
    /** Of what has to be known before anything can be read. */
    failure: isOwn || !memberships.isError ? undefined : memberships.refetch,
  }
}
