import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {countsAsSearch} from '@/lib/strings/limits'
import {
  acceptStaff,
  declineStaff,
  getMyStaffMemberships,
  inviteStaff,
  listStaff,
  removeStaff,
  type StaffInvite,
  searchUsersForStaff,
} from '@/lib/team/api/staff'
import {RESOURCE_LISTS} from '@/state/bookings/queries/services/keys'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {together} from '@/state/queries/together'
import {refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'

export const staffKeys = {
  list: ['staff', 'list'] as const,
  me: ['staff', 'me'] as const,
  search: (q: string) => ['staff', 'search', q] as const,
}

/** Nothing has to tell of an invitation, of its answer, or of somebody who has to leave. */
const UNTOLD = {refetchOnWindowFocus: true, refetchInterval: together(5)} as const

/** Without a store: one's own. */
export const useStaffListQuery = (storeDid?: string) =>
  useCommerceQuery([...staffKeys.list, storeDid ?? null], () => listStaff(storeDid), {
    staleTime: STALE.MINUTES.ONE,
    isOwn: true,
    ...UNTOLD,
  })

/** The stores that the account works in, or is invited to. */
export const useMyStaffMembershipsQuery = ({enabled}: {enabled?: boolean} = {}) =>
  useCommerceQuery(staffKeys.me, () => getMyStaffMemberships(), {
    staleTime: STALE.SECONDS.THIRTY,
    enabled,
    isOwn: true,
    ...UNTOLD,
  })

export const useStaffSearchQuery = (q: string, enabled = true) =>
  useCommerceQuery(staffKeys.search(q), () => searchUsersForStaff(q), {
    staleTime: STALE.SECONDS.THIRTY,
    enabled: enabled && countsAsSearch(q),
    isOwn: true,
  })

/** Somebody who joins may bring a calendar of their own, and takes it along. Nobody waits for it. */
function invalidateStaffAndResources(queryClient: QueryClient) {
  void refresh(queryClient, [staffKeys.list, RESOURCE_LISTS])
}

function useStaffMutation<Variables, Data>(mutationFn: (variables: Variables) => Promise<Data>) {
  const queryClient = useQueryClient()
  return useMutation({mutationFn, onSuccess: () => invalidateStaffAndResources(queryClient)})
}

const invite = createKeyed(inviteStaff, keepIntent('staff'), ({staffDid}) => staffDid)

export const useInviteStaffMutation = () => useStaffMutation((given: StaffInvite) => invite(given))

/** For a list of staff alone; the app's own road is the team's. */
export const useRemoveStaffMutation = () => useStaffMutation((id: string) => removeStaff(id))

export const useAcceptStaffMutation = () =>
  useCommerceMutation((id: string) => acceptStaff(id), [staffKeys.me], {waits: true})

export const useDeclineStaffMutation = () =>
  useCommerceMutation((id: string) => declineStaff(id), [staffKeys.me], {waits: true})
