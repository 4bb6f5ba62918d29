import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'

/** Where the account works besides its own store. */
export function useWorkplaces() {
  const {currentAccount} = useSession()
  const {data = []} = useMyStaffMembershipsQuery()
  return data.filter(
    ({storeDid, isActive, acceptedAt}) =>
      isActive && acceptedAt && storeDid !== currentAccount?.did,
  )
}
