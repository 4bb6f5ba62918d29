import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import type {MirvakConversation, WireMessage} from '@/lib/api/mirvak/chat/types'
import {type ChatFilter, isUnder} from '@/lib/messages/merge'
import {
  useFlattenedGlobalResults,
  useGlobalMessageSearch,
  type useSearchState,
} from '@/state/queries/messages/search'
import {useSession} from '@/state/session'
import {useOrdersSeatCount} from '@/state/shell/badges/orders-seat'
import {isSellerRole} from '@/state/shell/preferences/launch'
import {chatMatches, itemOf, type ListItem, type NavItem} from './items'
import type {Chats} from './useChats'

export type Row =
  | ListItem
  | {type: 'SECTION'; key: string; title: string}
  | {type: 'FOUND'; key: string; message: WireMessage; convo: MirvakConversation}

export interface InboxRows {
  rows: Row[]
  isPending: boolean
  error: unknown
  retry: () => void
  /** There are no chats to show. */
  isEmpty: boolean
}

function useNavItems(): NavItem[] {
  const {count} = useOrdersSeatCount()
  const purchases: NavItem = {type: 'NAV_LINK', key: 'purchases', count: 0}
  return count || isSellerRole()
    ? [purchases, {type: 'NAV_LINK', key: 'orders', count}]
    : [purchases]
}

/** The chats under a filter, with the ways to what is bought and sold above them. */
function useFiltered({chats, isPending, error, refetch}: Chats, filter: ChatFilter): InboxRows {
  const navItems = useNavItems()
  const shown = chats.filter(chat => isUnder(filter, chat)).map(itemOf)
  return {
    rows: filter === 'all' ? [...navItems, ...shown] : shown,
    isPending,
    error,
    retry: () => void refetch(),
    isEmpty: !shown.length,
  }
}

/** What a text finds: chats by the names in them, and messages. */
function useFound({chats}: Chats, text: string): InboxRows {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did ?? ''
  const search = useGlobalMessageSearch(text)
  const {messages} = useFlattenedGlobalResults(search.data?.pages)
  const named = chats.map(itemOf).filter(item => chatMatches(item, text, did))
  const own = new Map(chats.flatMap(chat => (chat.own ? [[chat.own.id, chat.own] as const] : [])))
  const found = messages.flatMap((message): Row[] => {
    const convo = own.get(message.conversationId)
    return convo ? [{type: 'FOUND', key: `found-${message.id}`, message, convo}] : []
  })
  const under = (key: string, title: string, rows: Row[]): Row[] =>
    rows.length ? [{type: 'SECTION', key, title}, ...rows] : []
  return {
    rows: [...under('chats', t`Chats`, named), ...under('messages', t`Messages`, found)],
    isPending: search.isLoading,
    // What was found by name stays of use.
    error: named.length ? undefined : search.error,
    retry: () => void search.refetch(),
    isEmpty: !named.length && !found.length,
  }
}

export function useInboxRows(
  all: Chats,
  filter: ChatFilter,
  {query, debouncedQuery}: Pick<ReturnType<typeof useSearchState>, 'query' | 'debouncedQuery'>,
): InboxRows {
  const isSearch = query.trim() !== ''
  // Names are found as one types, messages when the typing pauses.
  const found = useFound(all, isSearch ? debouncedQuery.trim() || query.trim() : '')
  const filtered = useFiltered(all, filter)
  const {hasNextPage, isFetchingNextPage, nextPageError, fetchNextPage} = all
  // Whoever looks for something looks among all chats.
  const needsAll = isSearch || filter !== 'all'
  const asksOn = needsAll && hasNextPage && !isFetchingNextPage && !nextPageError
  useEffect(() => {
    if (asksOn) fetchNextPage()
  }, [asksOn])
  return isSearch ? found : filtered
}
