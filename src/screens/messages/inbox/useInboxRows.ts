import {useLingui} from '@lingui/react/macro'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {MirvakConversation, WireMessage} from '@/lib/messages/api/types'
import {chatMatches, itemOf, type ListItem, type NavItem} from '@/lib/messages/inbox-items'
import {type ChatFilter, isUnder} from '@/lib/messages/merge'
import {matches} from '@/lib/strings/find'
import {useFlattenedGlobalResults, useGlobalMessageSearch} from '@/state/messages/queries/search'
import type {Chats} from '@/state/messages/useChats'
import {useOrdersSeatCount} from '@/state/notifications/badges/orders-seat'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useAskOn} from '@/state/queries/useAskOn'
import {useSession} from '@/state/session'
import {useSellerRole} from '@/state/shell/preferences/launch'

export type Row =
  | ListItem
  | {type: 'SECTION'; key: string; title: string}
  | {
      type: 'FOUND'
      key: string
      message: WireMessage
      convo: MirvakConversation
      twin?: ConvoView
    }

export interface InboxRows {
  rows: Row[]
  isPending: boolean
  error: unknown
  retry: () => void
  /** There are no chats to show. */
  isEmpty: boolean
  /** What comes below the last row. */
  next: {
    hasNextPage: boolean
    isFetchingNextPage: boolean
    error: unknown
    fetchNextPage: () => unknown
  }
}

function useNavItems(): NavItem[] {
  const {count} = useOrdersSeatCount()
  const isSeller = useSellerRole()
  const purchases: NavItem = {type: 'NAV_LINK', key: 'purchases', count: 0}
  return count || isSeller ? [purchases, {type: 'NAV_LINK', key: 'orders', count}] : [purchases]
}

/** The chats under a filter, with the ways to what is bought and sold above them. */
function useFiltered(all: Chats, filter: ChatFilter): InboxRows {
  const {chats, isPending, error, refetch, hasNextPage, isFetchingNextPage, fetchNextPage} = all
  const navItems = useNavItems()
  const shown = all.isWaiting ? [] : chats.filter(chat => isUnder(filter, chat)).map(itemOf)
  return {
    rows: filter === 'all' ? [...navItems, ...shown] : shown,
    isPending,
    error,
    retry: () => void refetch(),
    isEmpty: !shown.length,
    next: {hasNextPage, isFetchingNextPage, error: all.nextPageError, fetchNextPage},
  }
}

interface Typed {
  query: string
  /** What is searched for, once the typing pauses. */
  debouncedQuery: string
}

/** What a text finds: chats by the names in them, as one types, and messages. */
function useFound({chats}: Chats, {query, debouncedQuery}: Typed): InboxRows {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did ?? ''
  const search = useGlobalMessageSearch(query ? debouncedQuery : '')
  const {messages} = useFlattenedGlobalResults(search.data?.pages)
  const isSettled = query === debouncedQuery
  const isBlocked = useIsBlocked()
  const named = chats.map(itemOf).filter(item => chatMatches(item, query, did))
  const byOwnId = new Map(chats.map(chat => [chat.own?.id, chat]))
  const found = messages.flatMap((message): Row[] => {
    const {own, convo: twin} = byOwnId.get(message.conversationId) ?? {}
    // Of what the last text found, the part that still fits stays until the next answer.
    const fits = isSettled || matches(query, message.text)
    if (!own || !fits) return []
    if (own.type === 'group' && isBlocked(message.sender.did)) return []
    return [{type: 'FOUND', key: `found-${message.id}`, message, convo: own, twin}]
  })
  const under = (key: string, title: string, rows: Row[]): Row[] =>
    rows.length ? [{type: 'SECTION', key, title}, ...rows] : []
  return {
    rows: [...under('chats', t`Chats`, named), ...under('messages', t`Messages`, found)],
    isPending: !isSettled || search.isLoading,
    // What was found by name stays of use.
    error: named.length ? undefined : search.error,
    retry: () => void search.refetch(),
    isEmpty: !named.length && !found.length,
    next: {
      hasNextPage: search.hasNextPage,
      isFetchingNextPage: search.isFetchingNextPage,
      error: search.isFetchNextPageError ? search.error : undefined,
      fetchNextPage: search.fetchNextPage,
    },
  }
}

const NOTHING: Typed = {query: '', debouncedQuery: ''}

export function useInboxRows(all: Chats, filter: ChatFilter, typed: Typed): InboxRows {
  const isSearch = typed.query.trim() !== ''
  const found = useFound(all, isSearch ? typed : NOTHING)
  const filtered = useFiltered(all, filter)
  const {hasNextPage, isFetchingNextPage, nextPageError, fetchNextPage} = all
  // Whoever looks for something looks among all chats.
  const needsAll = isSearch || filter !== 'all'
  const asksOn = needsAll && hasNextPage && !isFetchingNextPage && !nextPageError
  useAskOn(asksOn, fetchNextPage)
  const shown = isSearch ? found : filtered
  if (!needsAll || !hasNextPage || !shown.isEmpty) return shown
  // What is looked for may stand on a page that is still to come.
  return {
    ...shown,
    isPending: !nextPageError,
    error: nextPageError ?? undefined,
    retry: () => void fetchNextPage(),
  }
}
