/*
 * Works out an account's notifications from the network's records whenever they are asked for,
 * instead of storing them as they happen. `noticesFor` gathers everything, and `shownTo` drops
 * what preferences, mutes, blocks and hidden replies exclude. The list and the unread count both
 * start from `shownTo`, so they follow the same rules. Whether something is read depends only on
 * comparing its time with the account's `seenAt`. Preferences and subscriptions are private state
 * that the next request takes into account.
 */
import type {Profile} from '@/atproto/lexicon/actor'
import type {Post} from '@/atproto/lexicon/feed'
import type {
  FilterableNotificationPreference,
  Notification,
  NotificationPreferences,
} from '@/atproto/lexicon/notification'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'
import {account, type Call, type Family} from '../http/xrpc'
import {mentions} from '../world/gates'
import type {Notice} from '../world/network'
import {pageBy} from '../world/paging'
import type {Stored} from '../world/repos'
import {viewerOf} from './viewer'

/** Everything that others did to the account, its posts and its feeds, newest first. */
function noticesFor({world, viewer: did}: Call): Notice[] {
  const {follows, likes, reposts, posts, quotes} = world.network
  const notices: Notice[] = [...follows.to(did).values()].map(record => ({
    record,
    reason: 'follow',
  }))
  // Likes, reposts and quotes are looked up for each of the account's own posts, whose uri becomes
  // the subject of the notice.
  for (const {uri} of [...posts.values()].filter(post => post.did === did)) {
    const about = (records: Iterable<Stored<unknown>>, reason: string) => {
      for (const record of records) notices.push({record, reason, subject: uri})
    }
    about(likes.to(uri).values(), 'like')
    about(reposts.to(uri).values(), 'repost')
    // `quotes` holds uris, so the quoting posts are fetched by them; those no longer among the
    // posts are dropped.
    about(
      [...(quotes.get(uri) ?? [])].flatMap(quote => posts.get(quote) ?? []),
      'quote',
    )
  }
  for (const post of posts.values()) {
    const reason = reasonOf(post, did)
    // The subject is the post above, also when the reason is a mention; it is undefined when the
    // mention isn't in a reply.
    if (reason) notices.push({record: post, reason, subject: post.value.reply?.parent.uri})
  }
  const {subscriptions, news} = world.network.privateOf(did)
  // These are ready-made notices. They are copied into the new array, so the sort below doesn't
  // reorder the stored ones.
  notices.push(...news)
  for (const post of posts.values()) {
    const wanted = subscriptions.get(post.did)
    // Replies and other posts are subscribed to separately. A post can appear here as well as
    // under "reply" or "mention", since nothing removes doubles across reasons.
    if (wanted && (post.value.reply ? wanted.reply : wanted.post)) {
      notices.push({record: post, reason: 'subscribed-post'})
    }
  }
  for (const {did: newcomer} of world.accounts.all()) {
    const profile = world.repos.get(`at://${newcomer}/app.zudi.actor.profile/self`)
    const pack = (profile?.value as Partial<Profile> | undefined)?.joinedViaStarterPack?.uri
    // The pack's owner is read from its uri. The slash after the DID matters: without it, a DID
    // that merely begins with this one would match too.
    if (profile && pack?.startsWith(`at://${did}/`)) {
      notices.push({record: profile, reason: 'starterpack-joined', subject: pack})
    }
  }
  // Times are compared as text, which agrees with their order in time as long as they share one
  // ISO format.
  return notices.sort((a, b) => (a.record.indexedAt < b.record.indexedAt ? 1 : -1))
}

/** What the account wants to hear of: the preferences have the reasons' names, written together. */
function isWanted(call: Call, {reason, record}: Notice) {
  // "starterpack-joined" becomes "starterpackJoined", the key used in `DEFAULTS`; "like" has no
  // hyphen and stays as it is.
  const name = reason.replace(/-(\w)/g, (_, letter) => letter.toUpperCase())
  const {preferences} = preferencesOf(call)
  const wanted = (preferences as unknown as Record<string, FilterableNotificationPreference>)[name]
  // A reason that has no preference can't be switched off and is let through.
  if (!wanted) return true
  // The follow is looked up only for "follows". Preferences without `include`, such as those made
  // from `plain`, pass this step and depend on `list` alone.
  const knows =
    wanted.include !== 'follows' || call.world.network.follows.get(call.viewer, record.did)
  return wanted.list && Boolean(knows)
}

function reasonOf({value}: Stored<Post>, did: string) {
  // Being a reply is tested first, so a post that answers the account and also mentions it gives
  // one notice, not two.
  if (value.reply?.parent.uri.startsWith(`at://${did}/`)) return 'reply'
  if (mentions(value, did)) return 'mention'
}

function shownTo(call: Call) {
  const viewer = viewerOf(call)
  const {threadMutes} = call.world.network.privateOf(call.viewer)
  const {threadgates} = call.world.network
  return noticesFor(call).filter(notice => {
    const {record} = notice
    const root = (record.value as Partial<Post>).reply?.root.uri ?? ''
    const {did} = record
    // Only the gate of the account's own thread counts here; replies hidden in somebody else's
    // thread don't affect these notices.
    const gate = root.startsWith(`at://${call.viewer}/`) ? threadgates.get(root) : undefined
    // `noticesFor` also collects what people do to their own posts, such as answering themselves,
    // and this condition removes it.
    return (
      did !== call.viewer &&
      isWanted(call, notice) &&
      !gate?.value.hiddenReplies?.includes(record.uri) &&
      !viewer.isGone(record) &&
      !viewer.isMuted(did) &&
      !viewer.isBlockedEitherWay(did) &&
      !threadMutes.has(root)
    )
  })
}

const listNotifications = account(call => {
  const viewer = viewerOf(call)
  const {seenAt} = call.world.network.privateOf(call.viewer)
  const reasons = call.input.texts('reasons')
  const wanted = shownTo(call).filter(({reason}) => !reasons.length || reasons.includes(reason))
  // The uri alone isn't unique: a post that both answers and quotes the account is listed once as
  // "reply" and once as "quote".
  const page = pageBy(wanted, call.input, ({record, reason}) => `${record.uri} ${reason}`)
  const notifications = page.items.map(
    ({record, reason, subject}): Notification => ({
      uri: record.uri,
      cid: record.cid,
      author: viewer.person(record.did),
      reason,
      reasonSubject: subject,
      record: record.value,
      isRead: record.indexedAt <= seenAt,
      indexedAt: record.indexedAt,
      labels: [],
    }),
  )
  return {notifications, cursor: page.cursor, seenAt, priority: false}
})

const getUnreadCount = account(call => {
  const {seenAt} = call.world.network.privateOf(call.viewer)
  // Strictly later than `seenAt`, the exact opposite of `isRead` in the list, so a notice at that
  // very moment counts as read.
  return {count: shownTo(call).filter(({record}) => record.indexedAt > seenAt).length}
})

const updateSeen = account(({world, viewer, input}) => {
  const seenAt = input.text('seenAt')
  if (Number.isNaN(Date.parse(seenAt))) throw new XrpcError('InvalidRequest', 'Invalid datetime')
  // Rewritten in UTC, because `seenAt` is compared with `indexedAt` as text. For example, 12:00 at
  // +02:00 is stored as 10:00Z.
  world.network.privateOf(viewer).seenAt = new Date(seenAt).toISOString()
})

const fromAll = {include: 'all', list: true, push: true}
const plain = {list: true, push: true}
const DEFAULTS: NotificationPreferences = {
  chat: {include: 'accepted', push: true},
  follow: fromAll,
  like: fromAll,
  likeViaRepost: fromAll,
  mention: fromAll,
  quote: fromAll,
  reply: fromAll,
  repost: fromAll,
  repostViaRepost: fromAll,
  starterpackJoined: plain,
  subscribedPost: plain,
  unverified: plain,
  verified: plain,
}

/**
 * The merge is shallow: a stored preference replaces the default of that name as a whole, and
 * fields it lacks aren't filled in.
 */
const preferencesOf = ({world, viewer}: Call) => ({
  preferences: {...DEFAULTS, ...world.network.privateOf(viewer).notificationPreferences},
})

const putPreferences = account(call => {
  // Every entry is checked before anything is assigned, so a request with one bad name leaves the
  // stored preferences as they were.
  for (const [name, value] of Object.entries(call.input.all)) {
    if (!(name in DEFAULTS) || !isRecord(value)) {
      throw new XrpcError('InvalidRequest', `Unknown notification preference: ${name}`)
    }
  }
  Object.assign(call.world.network.privateOf(call.viewer).notificationPreferences, call.input.all)
  return preferencesOf(call)
})

const putActivitySubscription = account(call => {
  const {did: subject} = viewerOf(call).find(call.input.text('subject'))
  const wanted = call.input.record('activitySubscription')
  // Anything but a literal true counts as false.
  const activitySubscription = {post: wanted.post === true, reply: wanted.reply === true}
  const {subscriptions} = call.world.network.privateOf(call.viewer)
  // Wanting neither kind means unsubscribing. The entry is removed rather than kept with two false
  // values, since `listActivitySubscriptions` lists every key.
  if (!activitySubscription.post && !activitySubscription.reply) {
    subscriptions.delete(subject)
    return {subject}
  }
  subscriptions.set(subject, activitySubscription)
  return {subject, activitySubscription}
})

const listActivitySubscriptions = account(call => {
  const subscribed = [...call.world.network.privateOf(call.viewer).subscriptions.keys()]
  const page = pageBy(subscribed, call.input, did => did)
  return {subscriptions: page.items.map(did => viewerOf(call).person(did)), cursor: page.cursor}
})

/**
 * Serves both registering and unregistering: the fields are read from the request, but no token is
 * kept.
 */
const checkPush = account(({input}) => {
  for (const field of ['serviceDid', 'token', 'platform', 'appId']) input.text(field)
})

export const notifications: Family = {
  'app.zudi.notification.listNotifications': listNotifications,
  'app.zudi.notification.getUnreadCount': getUnreadCount,
  'app.zudi.notification.updateSeen': updateSeen,
  'app.zudi.notification.getPreferences': account(preferencesOf),
  'app.zudi.notification.putPreferencesV2': putPreferences,
  'app.zudi.notification.putActivitySubscription': putActivitySubscription,
  'app.zudi.notification.listActivitySubscriptions': listActivitySubscriptions,
  'app.zudi.notification.registerPush': checkPush,
  'app.zudi.notification.unregisterPush': checkPush,
}
