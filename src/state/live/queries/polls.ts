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
import {useSettlingMutation} from '@/state/trade/queries/hooks'
import {anew, useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {useLiveMutation, useStreamPartQuery} from './hooks'
import {GOALS_RQKEY, POLL_RQKEY} from './keys'

const WHEN = {staleTime: STALE.SECONDS.FIFTEEN, every: STALE.SECONDS.FIFTEEN}

interface OfStream {
  streamId: string
}

/** An answer need not tell the own vote: what is known of it holds on. */
const withOwnVote = (told: LivePoll, known: LivePoll | null | undefined): LivePoll =>
  known?.id === told.id ? {...told, myVote: told.myVote ?? known.myVote} : told

export function useActivePollQuery(streamId: string | undefined) {
  const queryClient = useQueryClient()
  const read = async (id: string) => {
    const told = await getActivePoll(id)
    return told && withOwnVote(told, queryClient.getQueryData<LivePoll | null>(POLL_RQKEY(id)))
  }
  return useStreamPartQuery(POLL_RQKEY, streamId, read, WHEN)
}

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

/** For the form that asks a live's viewers. One that got no answer runs all the same, in the way of the next. */
export function useSureCreatePollMutation(streamId: string) {
  const {data: running} = useActivePollQuery(streamId)
  const isNew = useNewSince(running === undefined ? undefined : running ? [running] : [])
  return useSureCreation(
    'poll',
    useCreatePollMutation(),
    async ({question}, sentAt) => {
      const poll = await getActivePoll(streamId)
      return poll?.question === question && isNew(poll, sentAt) ? poll : undefined
    },
    anew(({id}) => closePoll(streamId, id)),
    [POLL_RQKEY(streamId)],
  )
}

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
    onSuccess(told, vote) {
      if (told) change(vote, poll => withOwnVote(told, poll))
      else void queryClient.invalidateQueries({queryKey: POLL_RQKEY(vote.streamId)})
    },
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
  useSettlingMutation(
    ({streamId, ...goal}: OfStream & {title: string; targetCoins: number}) =>
      createGoal(streamId, goal),
    goalsOf,
  )

export const useRemoveGoalMutation = () =>
  useLiveMutation(
    ({streamId, goalId}: OfStream & {goalId: string}) => removeGoal(streamId, goalId),
    goalsOf,
  )
