/*
 * Runs the polls and coin goals of a live stream. Both follow the same road: streamPath gives the
 * address, the client's reply is unwrapped, and a reader turns it into LivePoll or LiveGoal where
 * data is expected back. Polls are fetched one at a time, as the active one, while goals come as a
 * list. The poll's id that voting and closing need comes from a poll read earlier.
 */
import {
  date,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  orNone,
  row,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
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

/**
 * A poll needs an id to vote on and an end to count down to. Options without votes start at 0, and
 * myVote may be missing.
 */
const readLivePoll = row<LivePoll>({
  id: need(id),
  question: or(text, ''),
  options: or(list(having({text: or(text, ''), votes: or(number, 0)})), []),
  endsAt: need(date),
  myVote: number,
})

interface LiveGoal {
  id: string
  title: string
  currentCoins: number
  targetCoins: number
  completed: boolean
}

/**
 * The target has no fallback, because progress can't be measured without one: 0 coins so far is a
 * fair guess, a target of 0 is not.
 */
const readLiveGoal = row<LiveGoal>({
  id: need(id),
  title: or(text, ''),
  currentCoins: or(number, 0),
  targetCoins: need(number),
  completed: or(flag, false),
})

/** Refused with "active poll" while another runs. */
export const createPoll = async (
  streamId: string,
  poll: {question: string; options: string[]; seconds: number},
  client = getMirvakApiClient(),
) => unwrap(await client.post(streamPath(streamId, '/polls'), poll))

/**
 * Turns undefined into null as well, so "no poll" has a single value.
 */
export const getActivePoll = async (streamId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(streamPath(streamId, '/polls/active')), orNone(readLivePoll)) ?? null

/**
 * `what` is the last part of the path, without a slash of its own: 'vote' or 'close'.
 */
const pollPath = (streamId: string, pollId: string, what: string) =>
  streamPath(streamId, `/polls/${idInPath(pollId)}/${what}`)

/** Gives the poll as it is with the vote, where the answer tells. */
export const voteInPoll = async (
  streamId: string,
  {pollId, option}: {pollId: string; option: number},
  client = getMirvakApiClient(),
) => unwrap(await client.post(pollPath(streamId, pollId, 'vote'), {option}), or(readLivePoll, null))

export const closePoll = async (streamId: string, pollId: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(pollPath(streamId, pollId, 'close'), {}))

/**
 * Unpacks the list under 'goals' before its rows are read, as the reader knows a single goal and
 * not the reply around it.
 */
export const listGoals = async (streamId: string, client = getMirvakApiClient()) =>
  readRows(listOf(unwrap(await client.get(streamPath(streamId, '/goals'))), 'goals'), readLiveGoal)

export const createGoal = async (
  streamId: string,
  goal: {title: string; targetCoins: number},
  client = getMirvakApiClient(),
) => unwrap(await client.post(streamPath(streamId, '/goals'), goal))

export const removeGoal = async (streamId: string, goalId: string, client = getMirvakApiClient()) =>
  unwrap(await client.delete(streamPath(streamId, `/goals/${idInPath(goalId)}`)))
