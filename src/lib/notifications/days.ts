/*
 * Defines the rows of the notification feed and puts day headings between them. Social rows and
 * the backend's own rows keep their time in different fields; timeOf evens that out, dayKeyOf
 * turns the time into a key, and withDaySections compares each key with the one before. Unsorted
 * rows would bring a heading back a second time, with the same _reactKey.
 */
import {WEEK} from '@/base/time'
import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import type {NotificationItem} from './group'

export type DayKey = 'today' | 'week' | 'earlier'

interface OwnRow {
  __mirvak: true
  _reactKey: string
  notification: MirvakNotification
}

interface SectionRow {
  __section: DayKey
  _reactKey: string
}

interface MarkerRow {
  _reactKey: '__empty__' | '__load_more_error__' | '__loading__'
}

export type NewsRow = NotificationItem | OwnRow
export type FeedRow = NewsRow | SectionRow | MarkerRow

export const EMPTY: MarkerRow = {_reactKey: '__empty__'}
export const LOAD_MORE_ERROR: MarkerRow = {_reactKey: '__load_more_error__'}
export const LOADING: MarkerRow = {_reactKey: '__loading__'}

export const makeMirvakFeedItem = (notification: MirvakNotification): OwnRow => ({
  __mirvak: true,
  _reactKey: `mirvak:${notification.id}`,
  notification,
})

export function timeOf(row: FeedRow): string | undefined {
  if (!('notification' in row)) return
  return '__mirvak' in row ? row.notification.createdAt : row.notification.indexedAt
}

export function dayKeyOf(time: string | undefined, now = new Date()): DayKey {
  const at = Date.parse(time ?? '')
  if (Number.isNaN(at)) return 'earlier'
  // Midnight in local time, taken on a copy because setHours changes the date it is called on.
  const midnight = new Date(now).setHours(0, 0, 0, 0)
  if (at >= midnight) return 'today'
  // Counted back from this moment and not from midnight, so a row exactly one week old is already
  // "earlier".
  return now.getTime() - at < WEEK ? 'week' : 'earlier'
}

/** Puts a heading before the first row of each day key. The rows come newest first. */
export function withDaySections(rows: FeedRow[], now = new Date()): FeedRow[] {
  if (!rows.length || rows[0]._reactKey === EMPTY._reactKey) return rows
  let last: DayKey | undefined
  return rows.flatMap((row): FeedRow[] => {
    const day = dayKeyOf(timeOf(row), now)
    if (day === last) return [row]
    last = day
    return [{__section: day, _reactKey: `__section-${day}`}, row]
  })
}
