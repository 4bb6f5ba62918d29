import {queryOptions, useQuery} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  cancelScheduledStream,
  createScheduledStream,
  getUpcomingSchedules,
  setScheduleReminder,
} from '@/lib/live/api/streaming/schedule'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {anew, useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {useLiveMutation} from './hooks'
import {SCHEDULE_LISTS, SCHEDULED_STREAMS_RQKEY} from './keys'

const MOST = 20

/** For whoever is signed in. */
export const scheduledStreams = (hostDid?: string) =>
  queryOptions({
    queryKey: SCHEDULED_STREAMS_RQKEY(hostDid),
    queryFn: async () => (await getUpcomingSchedules({hostDid, limit: MOST})).schedules,
    staleTime: STALE.SECONDS.THIRTY,
  })

export function useScheduledStreamsQuery(hostDid?: string, enabled = true) {
  const {hasSession} = useSession()
  return useQuery({
    ...scheduledStreams(hostDid),
    refetchInterval: STALE.SECONDS.THIRTY,
    enabled: enabled && hasSession,
  })
}

/** A second try after a lost answer plans nothing twice. */
const plan = createKeyed(
  (input: Parameters<typeof createScheduledStream>[0]) => createScheduledStream(input),
  keepIntent('planned live'),
)

const changed = () => [SCHEDULE_LISTS]

export const useCreateScheduledStreamMutation = () =>
  useLiveMutation((input: Parameters<typeof plan>[0]) => plan(input), changed)

/** For the form that plans one. */
export function useSureCreateScheduledStreamMutation() {
  const hostDid = useSession().currentAccount?.did
  const isNew = useNewSince(useScheduledStreamsQuery(hostDid).data)
  return useSureCreation(
    'new planned live',
    useCreateScheduledStreamMutation(),
    plan.looks(async ({title, startsAt}, sentAt?: number) => {
      const {schedules} = await getUpcomingSchedules({hostDid, limit: MOST})
      return schedules.find(
        one =>
          one.title === title &&
          Date.parse(one.startsAt) === Date.parse(startsAt) &&
          isNew(one, sentAt),
      )
    }),
    anew(({id}) => cancelScheduledStream(id)),
    [SCHEDULE_LISTS],
  )
}

export const useToggleScheduleReminderMutation = () =>
  useLiveMutation((change: {id: string; reminder: boolean}) => setScheduleReminder(change), changed)

export const useCancelScheduledStreamMutation = () =>
  useLiveMutation((id: string) => cancelScheduledStream(id), changed)
