import {useQueryClient} from '@tanstack/react-query'
import {
  acceptJob,
  assignOrderDuty,
  completeJob,
  type DutyAssignment,
  handBackJob,
  type Job,
  listMyJobs,
  listStoreDuties,
  listStoreJobs,
  type StoreDuty,
} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import {useChanges} from '@/state/shell/noticed'
import {endsByOwnPress, JOBS as ROOT, tellLost} from '@/state/team/lost-jobs'
import {
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useSureMutation} from '@/state/trade/queries/sure'

const OPEN = 'assigned,accepted'
const OF_ORDER = 'assigned,accepted,done,handed_back,cancelled'
const HANDED_OFF = 'needs_owner'

const MINE_LIMIT = 50
const STORE_LIMIT = 100

export const JobsQK = {
  all: [ROOT],
  mine: (status: string) => [ROOT, 'mine', status],
  store: (sellerDid: string | undefined, status: string) => [
    ROOT,
    'store',
    sellerDid ?? 'me',
    status,
  ],
  duties: (sellerDid?: string) => [ROOT, 'duties', sellerDid ?? 'me'],
}

/** Until the last one that was given is done: whoever gave it sees how it goes on. */
const isUnderWay = ({status}: Pick<Job, 'status'>) => OPEN.split(',').includes(status)

const live = (enabled: boolean) => ({
  staleTime: 30_000,
  refetchInterval: (jobs?: Job[]) => !!jobs?.some(isUnderWay) && 30_000,
  enabled,
  isOwn: true,
  refetchOnWindowFocus: true,
})

/** The jobs that the account was given in the stores where it helps out: the open ones, unless told. */
export function useMyJobsQuery(status = OPEN, enabled = true) {
  const queryClient = useQueryClient()
  const ask = () => listMyJobs(status, MINE_LIMIT)
  const query = useCommerceQuery(JobsQK.mine(status), ask, live(enabled))
  useChanges(query.data, (now, before) => void tellLost(queryClient, lostOf(before, now)))
  return query
}

function lostOf(before: readonly Job[], now: readonly Job[]): Job[] {
  const open = now.filter(isUnderWay)
  return before.filter(
    ({id, orderId, duty, status}) =>
      isUnderWay({status}) &&
      // What is given anew is a job of its own.
      open.every(one => one.id !== id && (one.orderId !== orderId || one.duty !== duty)) &&
      // A full list leaves out the oldest ones.
      (now.length < MINE_LIMIT || now.some(one => one.id === id)),
  )
}

/** The jobs of a store, for whoever runs it. Without a store: one's own. */
export const useStoreJobsQuery = (sellerDid?: string, status = OPEN, enabled = true) =>
  useCommerceQuery(
    JobsQK.store(sellerDid, status),
    () => listStoreJobs(sellerDid, status, STORE_LIMIT),
    live(enabled),
  )

/** Those that nobody does unless the owner gives them to somebody. */
export const useHandoffJobsQuery = (sellerDid?: string, enabled = true) =>
  useStoreJobsQuery(sellerDid, HANDED_OFF, enabled)

/**
 * The jobs of one order: all of them for whoever runs the store, else one's own. The lists hold the latest
 * jobs alone, so an older order is asked for by itself.
 */
export function useOrderJobsQuery(
  orderId: string | undefined,
  sellerDid: string | undefined,
  canManage: boolean,
  enabled = true,
): {data: Job[]; isLoading: boolean} {
  const isAsked = enabled && Boolean(orderId)
  const store = useStoreJobsQuery(sellerDid, OF_ORDER, isAsked && canManage && Boolean(sellerDid))
  const mine = useMyJobsQuery(OF_ORDER, isAsked && !canManage)
  const {data = [], isLoading} = canManage ? store : mine
  const found = data.filter(job => job.orderId === orderId)
  const isFull = data.length >= (canManage ? STORE_LIMIT : MINE_LIMIT)
  const isBeyond = isAsked && isFull && !found.length
  const older = useCommerceQuery(
    [...(canManage ? JobsQK.store(sellerDid, OF_ORDER) : JobsQK.mine(OF_ORDER)), orderId],
    () =>
      canManage
        ? listStoreJobs(sellerDid, OF_ORDER, STORE_LIMIT, orderId)
        : listMyJobs(OF_ORDER, MINE_LIMIT, orderId),
    live(isBeyond),
  )
  if (!isBeyond) return {data: orderId ? found : [], isLoading}
  return {
    data: (older.data ?? []).filter(job => job.orderId === orderId),
    isLoading: older.isLoading,
  }
}

/** What everybody who helps out in a store does there. */
export const useStoreDutiesQuery = (sellerDid?: string, enabled = true) =>
  useCommerceQuery(JobsQK.duties(sellerDid), () => listStoreDuties(sellerDid), {
    staleTime: 60_000,
    enabled,
    isOwn: true,
  })

/** Who takes which duties, in the order in which they come. */
export function dutiesByResource(duties: readonly StoreDuty[] = []): Map<string, Duty[]> {
  const found = new Map<string, Duty[]>()
  for (const {resourceId, duty, isActive} of duties) {
    if (isActive) found.set(resourceId, [...(found.get(resourceId) ?? []), duty])
  }
  return found
}

/** Whatever a job can change. */
const jobAndOrder = ({orderId}: {orderId?: string}) => [
  JobsQK.all,
  ...(orderId ? [[COMMERCE_QUERY_KEYS.order, orderId]] : []),
  COMMERCE_QUERY_KEYS.sellerOrders,
]

/** One's own jobs tell what became of one whose answer was lost. */
const isNow = async (status: string, jobId: string, orderId?: string) =>
  (await listMyJobs(status, MINE_LIMIT, orderId)).some(({id}) => id === jobId)

export const useAcceptJobMutation = () =>
  useSureMutation(
    useSettlingMutation(
      (jobId: string) => acceptJob(jobId),
      () => [JobsQK.all],
    ),
    jobId => isNow('accepted', jobId),
    [JobsQK.all],
  )

export const useHandBackJobMutation = () =>
  useSureMutation(
    useSettlingMutation(
      ({jobId, reason}: {jobId: string; reason?: string}) =>
        endsByOwnPress([jobId], () => handBackJob(jobId, reason)),
      () => [JobsQK.all],
    ),
    ({jobId}) => isNow('handed_back', jobId),
    [JobsQK.all],
  )

export const useCompleteJobMutation = () =>
  useSureMutation(
    useSettlingMutation(
      ({jobId}: {jobId: string; orderId?: string}) =>
        endsByOwnPress([jobId], () => completeJob(jobId)),
      jobAndOrder,
    ),
    ({jobId, orderId}) => isNow('done', jobId, orderId),
    [JobsQK.all],
  )

export const useAssignOrderDutyMutation = () =>
  useCommerceMutation((given: DutyAssignment) => assignOrderDuty(given), jobAndOrder)
