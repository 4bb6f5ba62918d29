import {useMutation, useQueryClient} from '@tanstack/react-query'
import {
  closePoll,
  createGoal,
  createPoll,
  getActivePoll,
  type LivePoll,
  listGoals,
  removeGoal,
  voteInPoll,
} from '@/lib/live/api/streaming/polls'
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

type Vote = OfStream & {pollId: string; option: number}

/** A poll with one vote more, or one less. */
function counted(poll: LivePoll, option: number, more: 1 | -1): LivePoll {
  const options = poll.options.map((one, at) =>
    at === option ? {...one, votes: one.votes + more} : one,
  )
  return {...poll, options, myVote: more > 0 ? option : null}
}

/** The own vote counts at once. */
export function useVoteMutation() {
  const queryClient = useQueryClient()
  const change = ({streamId, pollId}: Vote, edit: (poll: LivePoll) => LivePoll) =>
    queryClient.setQueryData<LivePoll | null>(POLL_RQKEY(streamId), poll =>
      poll?.id === pollId ? edit(poll) : poll,
    )
  return useMutation({
    mutationFn: ({streamId, ...vote}: Vote) => voteInPoll(streamId, vote),
    async onMutate(vote) {
      await queryClient.cancelQueries({queryKey: POLL_RQKEY(vote.streamId)})
      change(vote, poll => counted(poll, vote.option, 1))
    },
    onSuccess: (told, vote) => change(vote, () => told),
    onError: (_, vote) =>
      change(vote, poll => (poll.myVote === vote.option ? counted(poll, vote.option, -1) : poll)),
  })
}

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
