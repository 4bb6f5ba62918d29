import {
  closePoll,
  createGoal,
  createPoll,
  getActivePoll,
  listGoals,
  removeGoal,
  voteInPoll,
} from '@/lib/api/mirvak/streaming/polls'
import {STALE} from '@/state/queries'
import {useLiveMutation, useStreamPartQuery} from './hooks'
import {GOALS_RQKEY, POLL_RQKEY} from './keys'

const WHEN = {staleTime: STALE.SECONDS.FIFTEEN, every: STALE.SECONDS.FIFTEEN}

interface OfStream {
  streamId: string
}

export const useActivePollQuery = (streamId: string | undefined) =>
  useStreamPartQuery(POLL_RQKEY, streamId, id => getActivePoll(id), WHEN)

export const useGoalsQuery = (streamId: string | undefined) =>
  useStreamPartQuery(GOALS_RQKEY, streamId, id => listGoals(id), WHEN)

const pollOf = ({streamId}: OfStream) => [POLL_RQKEY(streamId)]
const goalsOf = ({streamId}: OfStream) => [GOALS_RQKEY(streamId)]

export const useCreatePollMutation = () =>
  useLiveMutation(
    ({streamId, ...poll}: OfStream & {question: string; options: string[]; seconds: number}) =>
      createPoll(streamId, poll),
    pollOf,
  )

export const useVoteMutation = () =>
  useLiveMutation(
    ({streamId, ...vote}: OfStream & {pollId: string; option: number}) =>
      voteInPoll(streamId, vote),
    pollOf,
  )

export const useClosePollMutation = () =>
  useLiveMutation(
    ({streamId, pollId}: OfStream & {pollId: string}) => closePoll(streamId, pollId),
    pollOf,
  )

export const useCreateGoalMutation = () =>
  useLiveMutation(
    ({streamId, ...goal}: OfStream & {title: string; targetCoins: number}) =>
      createGoal(streamId, goal),
    goalsOf,
  )

export const useRemoveGoalMutation = () =>
  useLiveMutation(
    ({streamId, goalId}: OfStream & {goalId: string}) => removeGoal(streamId, goalId),
    goalsOf,
  )
