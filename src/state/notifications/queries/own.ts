import {
  type InfiniteData,
  type QueryClient,
  useInfiniteQuery,
  useMutation,
  useQueryClient,
} from '@tanstack/react-query'
import {
  listMirvakNotifications,
  type MirvakNotification,
  markMirvakNotificationRead,
} from '@/lib/notifications/api/notifications'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'
import {useSession} from '@/state/session'

/** First element of the key of the own backend's news. */
export const OWN_NOTIFICATIONS_KEY = 'mirvak-notifications'

export const OWN_LIST_KEY = [OWN_NOTIFICATIONS_KEY, 'list']
const PAGE = 30

/** News that say again what the chats show and count themselves. They show no channels. */
export const MIRVAK_CHAT_MIRROR_TYPES: readonly string[] = ['direct_message', 'group_message']

type Page = Awaited<ReturnType<typeof listMirvakNotifications>>

/** Read again only when the list asks for it: nothing moves while somebody reads. */
export function useMirvakNotificationsQuery(enabled = true) {
  const {hasSession} = useSession()
  return useInfiniteQuery({
    queryKey: OWN_LIST_KEY,
    queryFn: ({pageParam: cursor}) => listMirvakNotifications({cursor, limit: PAGE}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({pagination}, pages, last, asked) => {
      const {cursor, hasMore} = pagination ?? {}
      const isText = hasMore !== false && typeof cursor === 'string'
      return isText ? nextCursor({cursor}, pages, last, asked) : undefined
    },
    enabled: hasSession && enabled,
    staleTime: STALE.INFINITY,
  })
}

function setReadAt(queryClient: QueryClient, id: string, readAt: string | null) {
  const change = (row: MirvakNotification) => (row.id === id ? {...row, readAt} : row)
  queryClient.setQueryData<InfiniteData<Page>>(
    OWN_LIST_KEY,
    data =>
      data && {
        ...data,
        pages: data.pages.map(page => ({...page, data: page.data.map(change)})),
      },
  )
}

/** Marks one of them as read, by its id. It shows at once, and goes back when it is refused. */
export function useMarkMirvakNotificationReadMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (id: string) => markMirvakNotificationRead(id),
    onMutate: id => setReadAt(queryClient, id, new Date().toISOString()),
    onError: (_error, id) => setReadAt(queryClient, id, null),
    onSuccess() {
      void queryClient.invalidateQueries({queryKey: [OWN_NOTIFICATIONS_KEY, 'unread']})
    },
  })
}
