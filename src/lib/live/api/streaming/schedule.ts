/*
 * Lists, creates and cancels streams that are planned for later, and switches their reminders.
 * Requests go below SCHEDULE, not below a stream's path, so the ids here are those of the schedule
 * entries. Rows of the list are read into ScheduledStream; the changing calls give back the
 * unwrapped reply without a reader.
 */
import {date, flag, id, need, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {listOf} from './streams'

export interface ScheduledStream {
  id: string
  hostDid: string
  hostName?: string
  title: string
  startsAt: string
  /** Whether one is told when it begins. */
  reminder?: boolean
}

const readScheduledStream = row<ScheduledStream>({
  id: need(id),
  hostDid: need(text),
  hostName: text,
  title: or(text, ''),
  startsAt: need(date),
  reminder: flag,
})

const SCHEDULE = '/api/v1/schedule'
const one = (id: string) => `${SCHEDULE}/${idInPath(id)}`

export async function getUpcomingSchedules(
  {hostDid, limit}: {hostDid?: string; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  // The limit becomes text if there is one: 0 turns into '0', while a missing limit stays
  // undefined instead of becoming the word 'undefined'.
  const path = withQuery(SCHEDULE, {hostDid, limit: limit?.toString()})
  const rows = listOf(unwrap(await client.get(path)), 'schedules')
  // The rows stay wrapped in an object, so callers read `schedules` from it.
  return {schedules: readRows(rows, readScheduledStream)}
}

export const createScheduledStream = async (
  input: {title: string; startsAt: string; requestKey?: string},
  client = getMirvakApiClient(),
) => unwrap(await client.post(SCHEDULE, input))

/**
 * Switches both ways with the same post: `reminder` false takes the reminder off.
 */
export const setScheduleReminder = async (
  {id, reminder}: {id: string; reminder: boolean},
  client = getMirvakApiClient(),
) => unwrap(await client.post(`${one(id)}/reminder`, {reminder}))

export const cancelScheduledStream = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.delete(one(id)))
