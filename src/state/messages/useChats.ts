import {useEffect, useState} from 'react'
import {withinPages} from '@/lib/messages/inbox-items'
import {type Chat, mergeConversations} from '@/lib/messages/merge'
import {
  useFirstConversations,
  useMirvakConversationsQuery,
} from '@/state/messages/mirvak-chat/conversations'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {STALE} from '@/state/queries'
import {useIsInFront} from '@/state/shell/navigation/in-front'

export interface Chats {
  chats: Chat[]
  isPending: boolean
  /** The rows of the faster service would move when those of the other come: they wait for a moment. */
  isWaiting: boolean
  /** Neither service answers. */
  error: unknown
  /** One of them doesn't: its chats are missing. */
  isPartial: boolean
  hasNextPage: boolean
  isFetchingNextPage: boolean
  nextPageError: unknown
  fetchNextPage: () => void
  refetch: () => Promise<unknown>
}

const PATIENCE_MS = 1500

/** Whether something has been pending for so long that one goes on without it. */
function useIsLate(isPending: boolean): boolean {
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!isPending) return
    const timer = setTimeout(setLate, PATIENCE_MS, true)
    return () => clearTimeout(timer)
  }, [isPending])
  return isLate
}

/** Everybody the user writes with, on both chat services. */
export function useChats(): Chats {
  const isInFront = useIsInFront()
  const left = useLeftConvos()
  const network = useListConvosQuery({
    refetchInterval: isInFront ? STALE.SECONDS.THIRTY : undefined,
  })
  const own = useMirvakConversationsQuery()
  const first = useFirstConversations()
  const ownChats = own.data ?? first
  const isPending = network.isPending || (own.isPending && !ownChats)
  const isLate = useIsLate(isPending)
  // Without a hook among them, they are kept for as long as nobody has written.
  const pages = network.data?.pages ?? []
  const convos = pages.flatMap(page => page.convos).filter(({id}) => !left.includes(id))
  const merged = mergeConversations(convos, ownChats ?? [])
  const {hasNextPage, isFetchingNextPage, fetchNextPage, refetch} = network
  const {refetch: refetchOwn} = own
  const hasNetworkFailed = network.isError && !network.data
  const hasOwnFailed = own.isError && !own.data
  return {
    chats: hasNextPage ? withinPages(merged, pages.at(-1)?.convos) : merged,
    isPending,
    isWaiting: isPending && !isLate,
    error: hasNetworkFailed && hasOwnFailed ? (network.error ?? own.error) : undefined,
    isPartial: hasNetworkFailed !== hasOwnFailed,
    hasNextPage,
    isFetchingNextPage,
    nextPageError: network.isFetchNextPageError ? network.error : undefined,
    fetchNextPage: () => void fetchNextPage(),
    refetch: () => Promise.all([refetch(), refetchOwn()]),
  }
}
