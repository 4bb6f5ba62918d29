import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'

/** The shop from whose page somebody last went to their own hours: its hours stand first there. */
export const hoursFirstAt = createStore<string | undefined>(undefined)
registerAccountReset('hours at work', () => hoursFirstAt.set(undefined))

/** Where the account works besides its own store. */
export function useWorkplaces() {
  const {currentAccount} = useSession()
  const {data = []} = useMyStaffMembershipsQuery()
  return data.filter(
    ({storeDid, isActive, acceptedAt}) =>
      isActive && acceptedAt && storeDid !== currentAccount?.did,
  )
}
