import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'

/** Whose bookings the studio shows, and what the account may do with them. */
export function useServedStore() {
  const {storeDid, isOwn} = useActiveStudioStore()
  const memberships = useMyStaffMembershipsQuery({enabled: !isOwn})
  const role = memberships.data?.find(one => one.storeDid === storeDid && one.isActive)?.role
  return {
    isOwn,
    /** Of the own store nobody has to say whose it is. */
    sellerDid: isOwn ? undefined : storeDid,
    /** Who serves customers sees their own. */
    mine: role === 'stylist' || undefined,
    isKnown: isOwn || !!memberships.data,
    canServe: isOwn || (!!role && role !== 'viewer'),
    /** Of what has to be known before anything can be read. */
    failure: isOwn || !memberships.isError ? undefined : memberships.refetch,
  }
}
