import {
  type InfiniteData,
  type QueryClient,
  useInfiniteQuery,
  useQueryClient,
} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {
  groupNotifications,
  type NotificationItem,
  shouldFilterNotif,
} from '@/lib/notifications/group'
import {didOrHandleUriMatches, embedViewRecordToPostView, getEmbeddedPost} from '@/lib/records/post'
import {cachedData, registerPostFinder, registerProfileFinder} from '@/state/cache/finders'
import {useModerationOpts} from '@/state/moderation/options'
import {precacheProfile} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'
import {inParts} from '@/state/queries/parts'
import {useAgent} from '@/state/session'

export type NotificationView = 'all' | 'mentions'

export interface NotificationPage {
  cursor?: string
  /** When the server last recorded the notifications as seen. */
  seenAt: Date
  items: NotificationItem[]
  priority: boolean
}

/** A page as the list keeps it. */
interface KeptPage extends NotificationPage {
  /** Whoever looks at it has seen everything up to here. */
  isCurrentTo: string
}

const ROOT = 'notification-feed'
export const RQKEY = (view: NotificationView) => [ROOT, view]

const PAGE = 30
const REASONS: Record<NotificationView, string[] | undefined> = {
  all: undefined,
  mentions: ['mention', 'reply', 'quote'],
}

/** Read again only when the list asks for it: nothing moves while somebody reads. */
export function useNotificationFeedQuery(view: NotificationView) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const moderationOpts = useModerationOpts()
  return useInfiniteQuery({
    queryKey: RQKEY(view),
    queryFn: async ({pageParam: cursor}): Promise<KeptPage> => {
      const askedAt = new Date().toISOString()
      const {page, indexedAt = askedAt} = await fetchPage({
        agent,
        cursor,
        limit: PAGE,
        queryClient,
        moderationOpts,
        fetchAdditionalData: true,
        reasons: REASONS[view],
      })
      // The phone's clock may be slow: what is in the page has been seen all the same.
      const isSlow = Date.parse(indexedAt) > Date.parse(askedAt)
      return {...page, isCurrentTo: isSlow ? indexedAt : askedAt}
    },
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
    enabled: Boolean(agent.did && moderationOpts),
    staleTime: STALE.INFINITY,
  })
}

interface FetchPage {
  agent: Agent
  cursor?: string
  limit: number
  queryClient: QueryClient
  moderationOpts: ModerationOpts | undefined
  /** Whether the rows need what they are about. */
  fetchAdditionalData: boolean
  reasons?: string[]
}

export async function fetchPage({
  agent,
  cursor,
  limit,
  queryClient,
  moderationOpts,
  fetchAdditionalData,
  reasons,
}: FetchPage): Promise<{page: NotificationPage; indexedAt: string | undefined}> {
  const input = {limit, cursor, reasons}
  const {data} = await agent.call('app.zudi.notification.listNotifications', input)
  const shown = data.notifications.filter(one => !shouldFilterNotif(one, moderationOpts))
  const items = groupNotifications(shown)
  if (fetchAdditionalData) {
    const {posts, starterPacks} = await fetchSubjects(agent, items)
    for (const item of items) {
      if (!item.subjectUri) continue
      const pack = item.type === 'starterpack-joined' && item.notification.reasonSubject
      if (pack) {
        item.subject = starterPacks.get(pack)
        continue
      }
      const post = posts.get(item.subjectUri)
      item.subject = post
      if (post) precacheProfile(queryClient, post.author)
    }
  }
  const seenAt = new Date(data.seenAt ?? '')
  const page = {
    cursor: data.cursor,
    seenAt: Number.isNaN(seenAt.getTime()) ? new Date() : seenAt,
    items,
    priority: data.priority ?? false,
  }
  return {page, indexedAt: data.notifications[0]?.indexedAt}
}

export async function fetchSubjects(agent: Agent, rows: NotificationItem[]) {
  const postUris = new Set<string>()
  const packUris = new Set<string>()
  for (const {subjectUri, notification} of rows) {
    if (subjectUri?.includes('app.zudi.feed.post')) postUris.add(subjectUri)
    else if (notification.reasonSubject?.includes('app.zudi.graph.starterpack')) {
      packUris.add(notification.reasonSubject)
    }
  }
  const posts = await inParts([...postUris], async uris => {
    const {data} = await agent.call('app.zudi.feed.getPosts', {uris})
    return data.posts.filter(({record}) => isType(record, 'app.zudi.feed.post'))
  })
  const packs = await inParts([...packUris], async uris => {
    const {data} = await agent.call('app.zudi.graph.getStarterPacks', {uris})
    return data.starterPacks.filter(({record}) => isType(record, 'app.zudi.graph.starterpack'))
  })
  return {posts: byUri(posts), starterPacks: byUri(packs)}
}

const byUri = <View extends {uri: string}>(views: View[]): ReadonlyMap<string, View> =>
  new Map(views.map(view => [view.uri, view]))

function* cachedRows(queryClient: QueryClient): Generator<NotificationItem> {
  for (const {pages = []} of cachedData<InfiniteData<NotificationPage>>(queryClient, ROOT)) {
    for (const {items} of pages) yield* items
  }
}

export const postOf = ({type, subject}: NotificationItem) =>
  type === 'starterpack-joined' ? undefined : (subject as PostView | undefined)

export const findAllPostsInQueryData = registerPostFinder(function* (
  queryClient: QueryClient,
  uri: string,
) {
  const atUri = parseAtUri(uri)
  if (!atUri) return
  for (const row of cachedRows(queryClient)) {
    const post = postOf(row)
    if (!post) continue
    if (didOrHandleUriMatches(atUri, post)) yield post
    const quote = getEmbeddedPost(post.embed)
    if (quote && didOrHandleUriMatches(atUri, quote)) yield embedViewRecordToPostView(quote)
  }
})

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
): Generator<AnyProfileView> {
  for (const row of cachedRows(queryClient)) {
    const {author} = row.notification
    const post = postOf(row)
    const isAboutThem = row.type === 'follow' || row.type === 'contact-match'
    if (isAboutThem && author.did === did) yield author
    else if (post?.author.did === did) yield post.author
    const quote = getEmbeddedPost(post?.embed)
    if (quote?.author.did === did) yield quote.author
  }
})
