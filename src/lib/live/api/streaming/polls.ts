import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {listOf, streamPath} from './streams'

export interface LivePoll {
  id: string
  question: string
  options: {text: string; votes: number}[]
  endsAt: string
  /** The place of one's own choice. */
  myVote?: number | null
}

export interface LiveGoal {
  id: string
  title: string
  currentCoins: number
  targetCoins: number
  completed: boolean
}

/** Refused with "active poll" while another runs. */
export const createPoll = async (
  streamId: string,
  poll: {question: string; options: string[]; seconds: number},
  client = getMirvakApiClient(),
) => unwrap(await client.post<LivePoll>(streamPath(streamId, '/polls'), poll))

export const getActivePoll = async (streamId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get<LivePoll | null>(streamPath(streamId, '/polls/active'))) ?? null

const pollPath = (streamId: string, pollId: string, what: string) =>
  streamPath(streamId, `/polls/${encodeURIComponent(pollId)}/${what}`)

export const voteInPoll = async (
  streamId: string,
  {pollId, option}: {pollId: string; option: number},
  client = getMirvakApiClient(),
) => unwrap(await client.post<LivePoll>(pollPath(streamId, pollId, 'vote'), {option}))

export const closePoll = async (streamId: string, pollId: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(pollPath(streamId, pollId, 'close'), {}))

export const listGoals = async (streamId: string, client = getMirvakApiClient()) =>
  readRows<LiveGoal>(listOf(unwrap(await client.get(streamPath(streamId, '/goals'))), 'goals'), [
    'id',
    'targetCoins',
  ])

export const createGoal = async (
  streamId: string,
  goal: {title: string; targetCoins: number},
  client = getMirvakApiClient(),
) => unwrap(await client.post<LiveGoal>(streamPath(streamId, '/goals'), goal))

export const removeGoal = async (streamId: string, goalId: string, client = getMirvakApiClient()) =>
  unwrap(await client.delete(streamPath(streamId, `/goals/${encodeURIComponent(goalId)}`)))
