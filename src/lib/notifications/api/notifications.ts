import {date, flag, id, need, or, record, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'

/** One piece of news that the own backend keeps: an order, a job, a payout, a stream. */
export interface MirvakNotification {
  id: string
  /** A family and a detail ("job.cancelled", "payout_status"), or a kind of its own ("stream_live"). */
  type: string
  /** Written by the backend for its kind, and partly by others: each value is checked where it is used. */
  payload?: Record<string, unknown>
  createdAt: string
  /** Null while it is unread. */
  readAt: string | null
}

const notification = row<MirvakNotification>({
  id: need(id),
  type: or(text, ''),
  payload: record({}),
  createdAt: or(date, ''),
  readAt: or(text, null),
})

/** Which pushes of the own backend an account wants. */
export interface MirvakNotificationPreferences {
  chatMessages: boolean
  reactions: boolean
  mentions: boolean
  typing: boolean
}

export const DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES: MirvakNotificationPreferences = {
  chatMessages: true,
  reactions: true,
  mentions: true,
  typing: false,
}

const preferences = row<MirvakNotificationPreferences>({
  chatMessages: or(flag, DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES.chatMessages),
  reactions: or(flag, DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES.reactions),
  mentions: or(flag, DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES.mentions),
  typing: or(flag, DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES.typing),
})

const PATH = '/api/v1/notifications'

export async function listMirvakNotifications(
  {cursor, unreadOnly, limit}: {cursor?: string; unreadOnly?: boolean; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  const query = {cursor, unreadOnly: unreadOnly || undefined, limit}
  const reply = await client.get(withQuery(`${PATH}/`, query))
  const rows = unwrap({message: 'Failed to load notifications', ...reply}) ?? []
  const data = readRows(rows, notification)
  return {
    data: data as MirvakNotification[],
    pagination: reply.pagination,
  }
}

export const markMirvakNotificationRead = (id: string, client = getMirvakApiClient()) =>
  markMirvakNotificationsRead([id], client)

export async function markMirvakNotificationsRead(
  notificationIds: readonly string[],
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(`${PATH}/mark-read`, {notificationIds}))
}

export async function markAllMirvakNotificationsRead(
  {excludeTypes}: {excludeTypes?: readonly string[]} = {},
  client = getMirvakApiClient(),
) {
  const but = excludeTypes?.length ? {excludeTypes} : {}
  unwrap(await client.post(`${PATH}/mark-read`, {all: true, ...but}))
}

/** Nothing when the backend keeps none for the account. */
export async function getMirvakNotificationPreferences(client = getMirvakApiClient()) {
  const data = unwrap(await client.get(`${PATH}/preferences`))
  return preferences(data) as MirvakNotificationPreferences | undefined
}

export async function putMirvakNotificationPreferences(
  wanted: MirvakNotificationPreferences,
  client = getMirvakApiClient(),
) {
  unwrap(await client.put(`${PATH}/preferences`, {preferences: wanted}))
}

/** This phone, as the backend sends pushes to it. */
interface PushPhone {
  platform: 'android'
  token: string
  userDid: string
  deviceId: string
  appVersion: string
  environment: 'sandbox' | 'production'
  /** The application's id. */
  app?: string
}

export async function registerPushPhone(phone: PushPhone, client = getMirvakApiClient()) {
  return (await client.post(`${PATH}/tokens`, phone)).success
}

export async function unregisterPushPhone(
  phone: Pick<PushPhone, 'token' | 'userDid'>,
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(`${PATH}/tokens/unregister`, phone))
}
