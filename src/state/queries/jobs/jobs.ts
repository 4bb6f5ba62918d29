import {acceptJob, handBackJob, listMyJobs} from '@/lib/api/mirvak/jobs'
import {useCommerceMutation, useCommerceQuery} from '../commerce/hooks'

const ROOT = 'mirvak-jobs'
const OPEN = 'assigned,accepted'

export const JobsQK = {
  all: [ROOT],
  mine: (status: string) => [ROOT, 'mine', status],
}

/** The jobs that the account was given in the stores where it helps out: the open ones, unless told. */
export const useMyJobsQuery = (status = OPEN, enabled = true) =>
  useCommerceQuery(JobsQK.mine(status), () => listMyJobs(status, 50), {
    staleTime: 30_000,
    enabled,
    isOwn: true,
    refetchOnWindowFocus: true,
  })

export const useAcceptJobMutation = () =>
  useCommerceMutation((jobId: string) => acceptJob(jobId), [JobsQK.all])

export const useHandBackJobMutation = () =>
  useCommerceMutation(
    ({jobId, reason}: {jobId: string; reason?: string}) => handBackJob(jobId, reason),
    [JobsQK.all],
  )
