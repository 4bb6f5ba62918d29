import {type QueryKey, useQuery} from '@tanstack/react-query'
import {useEffect} from 'react'
import type {Agent} from '@/atproto/agent'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {registerAccountReset} from '@/base/account-scope'
import {MINUTE} from '@/base/time'
import {IS_GAMES_APP} from '@/env'
import {
  listMirvakNotifications,
  type MirvakNotification,
  markAllMirvakNotificationsRead,
  markMirvakNotificationsRead,
} from '@/lib/notifications/api/notifications'
import {logger} from '@/lib/notifications/logger'
import {whileSignedIn} from '@/state/cache/toggle'
import {useModerationOpts} from '@/state/moderation/options'
import {unread} from '@/state/notifications/unread'
import {isOfSales, refreshSales} from '@/state/orders/queries/sales/refresh'
import {queryClient} from '@/state/queries/client'
import {together} from '@/state/queries/together'
import {useAgent} from '@/state/session'
import {fetchPage} from './feed'
import {MIRVAK_CHAT_MIRROR_TYPES, OWN_NOTIFICATIONS_KEY} from './own'

const SOCIAL = ['unread-notifications']
const OWN = [OWN_NOTIFICATIONS_KEY, 'unread']

/** From so many on nobody counts further. */
const MOST_SOCIAL = 30
/** As far as the count reads, when all that it finds is unread. */
const MOST_PAGES = 4
const MOST_OWN = 100

/** The unread rows of the page of notifications, where one tells of everybody who liked a post. */
async function countSocial(agent: Agent, moderationOpts: ModerationOpts | undefined) {
  const isCurrent = whileSignedIn()
  let count = 0
  let cursor: string | undefined
  for (let read = 0; read < MOST_PAGES && count < MOST_SOCIAL; read++) {
    const {page} = await fetchPage({
      agent,
      cursor,
      limit: MOST_SOCIAL,
      queryClient,
      moderationOpts,
      fetchAdditionalData: false,
    })
    const items = page.items.filter(({type}) => type !== 'unknown')
    const isNew = items.filter(({notification}) => !notification.isRead)
    count += isNew.length
    cursor = page.cursor
    if (!cursor || isNew.length < items.length || !isCurrent()) break
  }
  return count
}

interface Counted {
  /** The newest piece of news, and until when all was seen. */
  at: string
  moderationOpts: ModerationOpts | undefined
  count: number
  when: number
}
/** Muting somebody, or what they delete, changes the count below the newest piece. */
const HOLDS_MS = 5 * MINUTE
let counted: Counted | undefined
registerAccountReset('count of news', () => {
  counted = undefined
})

/** The list is long, and mostly the same: its first piece tells whether it is worth reading. */
async function countMoved(agent: Agent, moderationOpts: ModerationOpts | undefined) {
  const isCurrent = whileSignedIn()
  const {data} = await agent.call('app.zudi.notification.listNotifications', {limit: 1})
  if (!isCurrent()) return 0
  const [newest] = data.notifications
  // A page can be emptied by what its reader doesn't want to see.
  if (!newest && data.cursor) return countSocial(agent, moderationOpts)
  const at = [newest?.uri, newest?.reason, newest?.isRead, data.seenAt].join(' ')
  const isSame = counted?.at === at && counted.moderationOpts === moderationOpts
  if (counted && isSame && Date.now() - counted.when < HOLDS_MS) return counted.count
  const isWaiting = newest && !newest.isRead && isCurrent()
  const count = isWaiting ? await countSocial(agent, moderationOpts) : 0
  if (isCurrent()) counted = {at, moderationOpts, count, when: Date.now()}
  return count
}

const textOf = (count: number) => (count < MOST_SOCIAL ? String(count || '') : `${MOST_SOCIAL}+`)

/** The next count asks the server again, which is at once while the app is in front. */
export function invalidateCachedUnreadPage() {
  counted = undefined
  return queryClient.invalidateQueries({queryKey: SOCIAL})
}

/** The unread news of sales that the last count found. */
let told: Set<string> | undefined
registerAccountReset('news of sales', () => {
  told = undefined
})

/** Not everybody lets pushes in: what came since the last count brings orders and bookings up to date, too. */
function followSales(news: MirvakNotification[]) {
  const ids = news.filter(({type}) => isOfSales(type)).map(({id}) => id)
  if (told && !ids.every(id => told?.has(id))) void refreshSales(queryClient)
  told = new Set(ids)
}

const isNoMirror = ({type}: MirvakNotification) => !MIRVAK_CHAT_MIRROR_TYPES.includes(type)

/** The unread news. A lively group chat can fill a page, and hide what came before it. */
async function readOwn(): Promise<MirvakNotification[]> {
  const news: MirvakNotification[] = []
  let cursor: string | undefined
  for (let read = 0; read < MOST_PAGES; read++) {
    const page = await listMirvakNotifications({unreadOnly: true, limit: MOST_OWN, cursor})
    news.push(...page.data)
    const next = page.pagination?.cursor
    const isFull = page.data.length >= MOST_OWN
    if (!isFull || page.data.every(isNoMirror) || typeof next !== 'string' || next === cursor) break
    cursor = next
  }
  return news
}

const WHEN = {refetchInterval: together(1), refetchOnWindowFocus: 'always'} as const

/** Counts what waits to be read: at the start, on return to the app, and every minute in front. */
export function useNotificationCounts() {
  const agent = useAgent()
  const moderationOpts = useModerationOpts()
  const isHere = Boolean(agent.did) && !IS_GAMES_APP
  const {data: social = 0} = useQuery({
    ...WHEN,
    queryKey: SOCIAL,
    enabled: isHere && Boolean(moderationOpts),
    queryFn: () => countMoved(agent, moderationOpts),
  })
  const {data: own = 0} = useQuery({
    ...WHEN,
    queryKey: OWN,
    enabled: isHere,
    queryFn: async () => {
      const isCurrent = whileSignedIn()
      const news = await readOwn()
      if (isCurrent()) followSales(news)
      return news.filter(isNoMirror).length
    },
  })
  useEffect(() => unread.set({social: textOf(social), own}), [social, own])
}

/** The count falls at once, and comes back when the server did not hear of it. */
async function markSeen(queryKey: QueryKey, tell: () => Promise<unknown>) {
  const isCurrent = whileSignedIn()
  await queryClient.cancelQueries({queryKey})
  const before = queryClient.getQueryData<number>(queryKey)
  queryClient.setQueryData(queryKey, 0)
  try {
    await tell()
  } catch (error) {
    logger.error('notifications could not be marked as seen', {safeMessage: String(error)})
    if (!isCurrent()) return
    queryClient.setQueryData(queryKey, before)
    await queryClient.invalidateQueries({queryKey})
  }
}

/** Everything up to this time was on the screen. */
export const markSocialSeen = (agent: Agent, seenAt: string) =>
  markSeen(SOCIAL, () => agent.call('app.zudi.notification.updateSeen', {seenAt}))

/** Only these were on the screen: the others still count. */
export async function markOwnRead(ids: readonly string[]) {
  try {
    await markMirvakNotificationsRead(ids)
    await queryClient.invalidateQueries({queryKey: OWN})
  } catch (error) {
    logger.error('notifications could not be marked as read', {safeMessage: String(error)})
  }
}

/** What only mirrors a chat is read in the chat. */
export const markOwnSeen = () =>
  markSeen(OWN, () => markAllMirvakNotificationsRead({excludeTypes: MIRVAK_CHAT_MIRROR_TYPES}))
