import {parseAtUri} from '@/atproto/ids/at-uri'
import {logger} from '@/lib/notifications/logger'
import type {PushNotification} from '@/platform/push'

/** What a push carries. All but the reason may be missing, and was written by others. */
export interface NotificationPayload {
  /** The kind of push. */
  reason: string
  [field: string]: unknown
}

/** A field that counts only as a text with something in it. */
export function textOf(payload: NotificationPayload, field: string) {
  const value = payload[field]
  return typeof value === 'string' && value ? value : undefined
}

/** The conversation that a push is about. */
export const getMirvakConversationIdFromNotification = (payload: NotificationPayload) =>
  textOf(payload, 'conversationId') ?? textOf(payload, 'convoId')

const dataOf = ({request}: PushNotification) => request.content.data ?? undefined

/** Whether the own backend sent it. */
export function isMirvakNotification(push: PushNotification): boolean {
  const {source, mirvak} = dataOf(push) ?? {}
  return source === 'mirvak' || mirvak === true
}

/** For whoever opens a conversation at one message. */
export function getMirvakMessageIdFromNotification(push: PushNotification): string | null {
  const {messageId} = dataOf(push) ?? {}
  return isMirvakNotification(push) && typeof messageId === 'string' ? messageId : null
}

export function getNotificationPayload(push: PushNotification): NotificationPayload | null {
  const {trigger, identifier} = push.request
  const isPush =
    typeof trigger === 'object' && (trigger as {type?: unknown} | null)?.type === 'push'
  const data = dataOf(push)
  if (!isPush || !data) return null
  const {reason} = data
  if (typeof reason === 'string' && (reason || isMirvakNotification(push))) {
    return data as NotificationPayload
  }
  logger.debug('getNotificationPayload: received unknown payload', {
    fields: Object.keys(data),
    identifier,
  })
  return null
}

const POSTS_OF_SUBJECT = ['like', 'repost', 'like-via-repost', 'repost-via-repost']
const POSTS = ['reply', 'quote', 'mention', 'subscribed-post']

/** The address within the app that a push of the network leads to; null for all other pushes. */
export function notificationToURL(payload: NotificationPayload): string | null {
  const {reason} = payload
  const isOfSubject = POSTS_OF_SUBJECT.includes(reason)
  if (isOfSubject || POSTS.includes(reason)) {
    const post = uriIn(payload, isOfSubject ? 'subject' : 'uri')
    if (post?.collection !== 'app.zudi.feed.post' || !post.rkey) return '/notifications'
    return `/profile/${post.host}/post/${post.rkey}`
  }
  switch (reason) {
    case 'follow':
    case 'starterpack-joined': {
      const record = uriIn(payload, 'uri')
      return record ? `/profile/${record.host}` : '/notifications'
    }
    case 'verified':
    case 'unverified':
      return '/notifications'
  }
  return null
}

const uriIn = (payload: NotificationPayload, field: string) => parseAtUri(textOf(payload, field))
