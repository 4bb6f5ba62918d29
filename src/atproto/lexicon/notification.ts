import type {ProfileView} from './actor'
import type {Label} from './label'
import type {Paging, Procedure, Query} from './method'

export interface ActivitySubscription {
  post: boolean
  reply: boolean
}

export type NotificationReason =
  | 'like'
  | 'repost'
  | 'follow'
  | 'mention'
  | 'reply'
  | 'quote'
  | 'starterpack-joined'
  | 'verified'
  | 'unverified'
  | 'like-via-repost'
  | 'repost-via-repost'
  | 'subscribed-post'
  | 'contact-match'
  | (string & {})

export interface Notification {
  $type?: 'app.zudi.notification.listNotifications#notification'
  uri: string
  cid: string
  author: ProfileView
  reason: NotificationReason
  reasonSubject?: string
  record: unknown
  isRead: boolean
  indexedAt: string
  labels?: Label[]
}

/** Whether a kind shows in the list and is pushed, for the kinds that may come from anybody. */
export interface NotificationPreference {
  list: boolean
  push: boolean
}

export interface FilterableNotificationPreference extends NotificationPreference {
  include: 'all' | 'follows' | (string & {})
}

export interface NotificationPreferences {
  $type?: 'app.zudi.notification.defs#preferences'
  chat: {include: 'all' | 'accepted' | (string & {}); push: boolean}
  follow: FilterableNotificationPreference
  like: FilterableNotificationPreference
  likeViaRepost: FilterableNotificationPreference
  mention: FilterableNotificationPreference
  quote: FilterableNotificationPreference
  reply: FilterableNotificationPreference
  repost: FilterableNotificationPreference
  repostViaRepost: FilterableNotificationPreference
  starterpackJoined: NotificationPreference
  subscribedPost: NotificationPreference
  unverified: NotificationPreference
  verified: NotificationPreference
}

interface PushRegistration {
  serviceDid: string
  token: string
  platform: 'ios' | 'android' | 'web' | (string & {})
  appId: string
}

export interface NotificationTypes {
  'app.zudi.notification.listNotifications#notification': Notification
  'app.zudi.notification.defs#preferences': NotificationPreferences
}

export interface NotificationMethods {
  'app.zudi.notification.listNotifications': Query<
    {reasons?: string[]; priority?: boolean; seenAt?: string} & Paging,
    {cursor?: string; notifications: Notification[]; priority?: boolean; seenAt?: string}
  >
  'app.zudi.notification.getUnreadCount': Query<
    {priority?: boolean; seenAt?: string},
    {count: number}
  >
  'app.zudi.notification.updateSeen': Procedure<{seenAt: string}>
  'app.zudi.notification.getPreferences': Query<object, {preferences: NotificationPreferences}>
  'app.zudi.notification.putPreferencesV2': Procedure<
    Partial<NotificationPreferences>,
    {preferences: NotificationPreferences}
  >
  'app.zudi.notification.putActivitySubscription': Procedure<
    {subject: string; activitySubscription: ActivitySubscription},
    {subject: string; activitySubscription?: ActivitySubscription}
  >
  'app.zudi.notification.listActivitySubscriptions': Query<
    Paging,
    {cursor?: string; subscriptions: ProfileView[]}
  >
  'app.zudi.notification.registerPush': Procedure<PushRegistration & {ageRestricted?: boolean}>
  'app.zudi.notification.unregisterPush': Procedure<PushRegistration>
}
