import {createKeyed} from '@/lib/api/mirvak/request'
import {
  cancelScheduledStream,
  createScheduledStream,
  getUpcomingSchedules,
  setScheduleReminder,
} from '@/lib/live/api/streaming/schedule'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useLiveMutation, useLiveQuery} from './hooks'
import {SCHEDULE_LISTS, SCHEDULED_STREAMS_RQKEY} from './keys'

const MOST = 20

export const useScheduledStreamsQuery = (hostDid?: string) =>
  useLiveQuery(
    SCHEDULED_STREAMS_RQKEY(hostDid),
    async () => (await getUpcomingSchedules({hostDid, limit: MOST})).schedules,
    {staleTime: STALE.SECONDS.THIRTY, every: STALE.SECONDS.THIRTY},
  )

/** A second try after a lost answer plans nothing twice. */
const plan = createKeyed(
  (input: Parameters<typeof createScheduledStream>[0]) => createScheduledStream(input),
  keepIntent('planned live'),
)

const changed = () => [SCHEDULE_LISTS]

export const useCreateScheduledStreamMutation = () =>
  useLiveMutation((input: Parameters<typeof plan>[0]) => plan(input), changed)

export const useToggleScheduleReminderMutation = () =>
  useLiveMutation((change: {id: string; reminder: boolean}) => setScheduleReminder(change), changed)

export const useCancelScheduledStreamMutation = () =>
  useLiveMutation((id: string) => cancelScheduledStream(id), changed)
