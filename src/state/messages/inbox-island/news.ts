import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {timeOf} from '@/base/time'
import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import type {NotificationItem} from '@/lib/notifications/group'
import {RQKEY, useNotificationFeedQuery} from '@/state/notifications/queries/feed'
import {
  MIRVAK_CHAT_MIRROR_TYPES,
  OWN_LIST_KEY,
  useMirvakNotificationsQuery,
} from '@/state/notifications/queries/own'
import {markOwnRead, markSocialSeen} from '@/state/notifications/queries/unread'
import {useWantedNews} from '@/state/notifications/wanted'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {truncateAndInvalidate} from '@/state/queries/truncate'
import {useAgent} from '@/state/session'

const NOT_SOCIAL = [
  ...MIRVAK_CHAT_MIRROR_TYPES,
  'group_message',
  'broadcast_message',
  'incoming_call',
]
/** Their families have pages of their own, or belong to the shop. */
const NOT_SOCIAL_FAMILIES = [
  'order',
  'booking',
  'payout',
  'payment',
  'dispute',
  'refund',
  'return',
  'staff',
  'job',
  'abandoned_cart',
  'new_review',
  'low_stock',
  'product',
  'kyc',
  'subscription',
]

export const isSocialNotification = (type: string) =>
  !NOT_SOCIAL.includes(type) && !NOT_SOCIAL_FAMILIES.some(family => type.startsWith(family))

const ACTORS = [
  'buyer',
  'customer',
  'reviewer',
  'sender',
  'replier',
  'mentioner',
  'follower',
  'streamer',
  'host',
  'challenger',
  'accepter',
  'opponent',
  'actor',
].map(who => `${who}Did`)

/** Whom a piece of news is about. */
export function actorDidOf({payload = {}}: Pick<MirvakNotification, 'payload'>): string | null {
  const dids = ACTORS.map(name => payload[name])
  const isDid = (value: unknown): value is string =>
    typeof value === 'string' && value.startsWith('did:')
  return dids.find(isDid) ?? null
}

/** A record's words in one line. */
export function textOf(record: unknown): string {
  const {text} = (record ?? {}) as {text?: unknown}
  return typeof text === 'string' ? text.replace(/\s+/g, ' ').trim() : ''
}

export function threadOf(uri: string | undefined) {
  const post = parseAtUri(uri)
  return post?.rkey
    ? {screen: 'PostThread' as const, params: {name: post.host, rkey: post.rkey}}
    : null
}

interface Common {
  key: string
  time: number
  isUnread: boolean
}
export type InboxNews = Common &
  (
    | {item: NotificationItem; own?: undefined}
    | {own: MirvakNotification; actor?: AnyProfileView; item?: undefined}
  )

/** Up to when the user has seen the news in the island. */
const seenUntil = createStore(0)
registerAccountReset('inbox island news', () => seenUntil.set(0))

/** Older news than this are read again when the island opens. */
const FRESH_MS = 30_000

/** What people did, from the network and from the own service, the newest first. */
export function useInboxNotifications() {
  const social = useNotificationFeedQuery('all')
  const own = useMirvakNotificationsQuery()
  const items = useWantedNews(social.data?.pages.slice(0, 1))

  const news = (own.data?.pages[0]?.data ?? []).filter(({type}) => isSocialNotification(type))
  const actors = [...new Set(news.flatMap(one => actorDidOf(one) ?? []))].sort()
  const {data} = useProfilesQuery({handles: actors, maintainData: true})
  const people = new Map(data?.profiles.map(profile => [profile.did, profile]))

  const rows: InboxNews[] = [
    ...items.map(item => ({
      key: item._reactKey,
      item,
      time: timeOf(item.notification.indexedAt),
      isUnread: !item.notification.isRead,
    })),
    ...news.map(one => ({
      key: `own-${one.id}`,
      own: one,
      time: timeOf(one.createdAt),
      isUnread: one.readAt === null,
      actor: people.get(actorDidOf(one) ?? ''),
    })),
  ].sort((a, b) => b.time - a.time)
  const sources = [social, own]

  const queryClient = useQueryClient()
  const agent = useAgent()
  const readAgain = useEffectEvent(() => {
    const keys = [RQKEY('all'), OWN_LIST_KEY]
    sources.forEach(({data, dataUpdatedAt}, at) => {
      const isOld = data && Date.now() - dataUpdatedAt > FRESH_MS
      if (isOld) void truncateAndInvalidate(queryClient, keys[at]!)
    })
  })
  useEffect(() => readAgain(), [])

  const seen = seenUntil.useValue()
  const newest = rows[0]?.time ?? 0
  const failed = sources.filter(({isError, data}) => isError && !data)
  return {
    rows,
    unread: rows.filter(({isUnread, time}) => isUnread && time > seen).length,
    /** They stand on the screen. */
    markSeen() {
      if (newest <= seenUntil.get()) return
      seenUntil.set(newest)
      const upTo = social.data?.pages[0]?.isCurrentTo
      if (upTo) void markSocialSeen(agent, upTo)
      const unread = news.flatMap(({id, readAt}) => (readAt === null ? id : []))
      if (unread.length) void markOwnRead(unread)
    },
    isPending: sources.some(({isPending, isError}) => isPending && !isError),
    isError: failed.length > 0,
    retry() {
      for (const {refetch} of failed) void refetch()
    },
  }
}

export type InboxNewsList = ReturnType<typeof useInboxNotifications>
