import {useIsFocused} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {withinPages} from '@/lib/messages/inbox-items'
import {type Chat, mergeConversations} from '@/lib/messages/merge'
import {
  useFirstOwnConversations,
  useMirvakConversationsQuery,
} from '@/state/messages/own/conversations'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {STALE} from '@/state/queries'
import {useHeldBehind} from '@/state/queries/held-behind'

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
export function useIsLate(isPending: boolean): boolean {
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
  const isInFront = useIsFocused()
  const held = useHeldBehind()
  const left = useLeftConvos()
  const network = useListConvosQuery({
    refetchInterval: isInFront ? STALE.SECONDS.THIRTY : undefined,
    ...held.pages,
  })
  const own = useMirvakConversationsQuery(held)
  const first = useFirstOwnConversations()
  const {data, hasNextPage, isFetchingNextPage, fetchNextPage, refetch} = network
  const {data: ownData, refetch: refetchOwn} = own
  const ownChats = ownData ?? first
  const isPending = network.isPending || (own.isPending && !ownChats)
  const isLate = useIsLate(isPending)
  // Without a hook or a query among them, they are kept for as long as nobody has written.
  const pages = data?.pages ?? []
  const convos = pages.flatMap(page => page.convos).filter(({id}) => !left.includes(id))
  const merged = mergeConversations(convos, ownChats ?? [])
  const chats = hasNextPage ? withinPages(merged, pages.at(-1)?.convos) : merged
  const hasNetworkFailed = network.isError && !data
  const hasOwnFailed = own.isError && !ownData
  return {
    chats,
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
