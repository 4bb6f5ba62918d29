import type {PostView} from '@/atproto/lexicon/feed'
import type {StarterPackViewBasic} from '@/atproto/lexicon/graph'
import type {Notification} from '@/atproto/lexicon/notification'
import {isType} from '@/atproto/lexicon/types'
import {moderateNotification, moderateProfile} from '@/atproto/moderation/decide'
import {hasMutedWord} from '@/atproto/moderation/muted-words'
import type {ModerationOpts} from '@/atproto/moderation/types'

const REASONS = [
  'repost',
  'mention',
  'reply',
  'quote',
  'follow',
  'starterpack-joined',
  'verified',
  'unverified',
  'like-via-repost',
  'repost-via-repost',
  'subscribed-post',
  'contact-match',
] as const

export type NotificationItemType =
  'post-like' | 'feedgen-like' | (typeof REASONS)[number] | 'unknown'

/** A row: what one or more people did about the same thing. */
export interface NotificationItem {
  _reactKey: string
  type: NotificationItemType
  /** The one that formed the row. */
  notification: Notification
  /** Further ones about the same, in the order in which they came. */
  additional?: Notification[]
  subjectUri?: string
  /** Absent until it is fetched, and when the server has it no more. */
  subject?: PostView | StarterPackViewBasic
}

const FOLDING = new Set<string>([
  'like',
  'repost',
  'follow',
  'like-via-repost',
  'repost-via-repost',
  'subscribed-post',
])
const FOLD_WITHIN_MS = 172_800_000

export function toKnownType({reason, reasonSubject}: Notification): NotificationItemType {
  if (reason === 'like') {
    return reasonSubject?.includes('feed.generator') ? 'feedgen-like' : 'post-like'
  }
  return REASONS.find(known => known === reason) ?? 'unknown'
}

/** What the row is about: the post that was written, the one that was liked, or the liked feed. */
export function getSubjectUri(
  type: NotificationItemType,
  {uri, record, reasonSubject}: Notification,
): string | undefined {
  switch (type) {
    case 'reply':
    case 'quote':
    case 'mention':
    case 'subscribed-post':
      return uri
    case 'post-like':
    case 'repost':
    case 'like-via-repost':
    case 'repost-via-repost': {
      if (!isType(record, 'app.zudi.feed.like') && !isType(record, 'app.zudi.feed.repost')) return
      const subject: unknown = record.subject?.uri
      return typeof subject === 'string' ? subject : undefined
    }
    case 'feedgen-like':
      return reasonSubject
  }
}

const isFriendsFollow = ({reason, author}: Notification) =>
  reason === 'follow' && Boolean(author.viewer?.following)

function foldsInto(head: Notification, one: Notification) {
  const apart = Math.abs(Date.parse(head.indexedAt) - Date.parse(one.indexedAt))
  return (
    apart < FOLD_WITHIN_MS &&
    head.reason === one.reason &&
    head.reasonSubject === one.reasonSubject &&
    (head.author.did !== one.author.did || one.reason === 'subscribed-post') &&
    !isFriendsFollow(head) &&
    !isFriendsFollow(one)
  )
}

export function groupNotifications(notifications: Notification[]): NotificationItem[] {
  const rows: NotificationItem[] = []
  for (const one of notifications) {
    const row =
      FOLDING.has(one.reason) && rows.find(({notification}) => foldsInto(notification, one))
    if (row) {
      row.additional = [...(row.additional ?? []), one]
      continue
    }
    const type = toKnownType(one)
    rows.push({
      _reactKey: `notif-${one.uri}-${one.reason}`,
      type,
      notification: one,
      subjectUri: type === 'starterpack-joined' ? one.uri : getSubjectUri(type, one),
    })
  }
  return rows
}

/** Whoever was muted or blocked since the list was read leaves their row, and the last one takes it along. */
export function withoutUnwanted(
  item: NotificationItem,
  moderationOpts: ModerationOpts,
): NotificationItem | undefined {
  const all = [item.notification, ...(item.additional ?? [])]
  const left = all.filter(({author}) => {
    const {muted, blocked} = moderateProfile(author, moderationOpts)
    return !muted && !blocked
  })
  if (left.length === all.length) return item
  const [notification, ...others] = left
  if (!notification) return
  const subjectUri = getSubjectUri(item.type, notification)
  return {
    ...item,
    notification,
    additional: others.length ? others : undefined,
    subjectUri,
    subject: subjectUri === item.subjectUri ? item.subject : undefined,
  }
}

const GONE = ['!hide', '!takedown']

/** Whether it is hidden from the list and from the count. */
export function shouldFilterNotif(
  notification: Notification,
  moderationOpts: ModerationOpts | undefined,
): boolean {
  const {author, reason, record} = notification
  if (author.labels?.some(({val}) => GONE.includes(val))) return true
  if (!moderationOpts) return false
  if (reason === 'subscribed-post' && isType(record, 'app.zudi.feed.post')) {
    const {text, facets, tags: outlineTags} = record
    const {mutedWords} = moderationOpts.prefs
    if (hasMutedWord({mutedWords, text, facets, outlineTags, actor: author})) return true
  }
  if (author.viewer?.following) return false
  return moderateNotification(notification, moderationOpts).ui('contentList').filter
}
