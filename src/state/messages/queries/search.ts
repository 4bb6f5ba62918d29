import {useInfiniteQuery, useQuery} from '@tanstack/react-query'
import {useEffect, useMemo, useState} from 'react'
import {type ApiEnvelope, getMirvakApiClient} from '@/lib/api/mirvak/client'
import {
  type FoundAnywhere,
  type FoundInConversation,
  searchAllMessages,
  searchMessagesInConversation,
} from '@/lib/messages/api/conversations'
import {SHORTEST_SEARCH} from '@/lib/strings/limits'
import {STALE} from '@/state/queries/index'

const ROOT = ['mirvak', 'search'] as const

export const MIRVAK_SEARCH_QUERY_KEYS = {
  /** Reaches every search. */
  all: ROOT,
  conversation: (conversationId: string, query: string) =>
    [...ROOT, 'conversation', conversationId, query] as const,
  global: (query: string) => [...ROOT, 'global', query] as const,
}

async function answered<T>(asked: Promise<ApiEnvelope<T>>): Promise<T> {
  const {success, data, error} = await asked
  if (success && data) return data
  throw new Error(error?.message || 'Search failed')
}

const nextCursor = ({hasMore, cursor}: {hasMore?: boolean; cursor?: string}) =>
  hasMore ? cursor : undefined

/** Messages of one own conversation that match, the newest first. */
export const useMessageSearch = (
  conversationId: string,
  query: string,
  enabled = true,
  limit = 20,
) =>
  useInfiniteQuery({
    queryKey: MIRVAK_SEARCH_QUERY_KEYS.conversation(conversationId, query),
    queryFn: ({pageParam: cursor}) =>
      answered(
        searchMessagesInConversation(conversationId, query, getMirvakApiClient(), {cursor, limit}),
      ),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
    enabled: enabled && query.length >= SHORTEST_SEARCH,
    staleTime: STALE.SECONDS.THIRTY,
  })

/** The same over all own conversations. */
export const useGlobalMessageSearch = (query: string, enabled = true, limit = 20) =>
  useInfiniteQuery({
    queryKey: MIRVAK_SEARCH_QUERY_KEYS.global(query),
    queryFn: ({pageParam: cursor}) => answered(searchAllMessages({query, cursor, limit})),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
    enabled: enabled && query.length >= SHORTEST_SEARCH,
    staleTime: STALE.SECONDS.THIRTY,
  })

/**
 * The first few of a conversation. For a preview beside the field; the app's own road is
 * `useMessageSearch`, page by page.
 */
export const useQuickSearch = (conversationId: string, query: string, limit = 5) =>
  useQuery({
    queryKey: [...MIRVAK_SEARCH_QUERY_KEYS.conversation(conversationId, query), 'quick'],
    queryFn: async () => {
      const client = getMirvakApiClient()
      const asked = searchMessagesInConversation(conversationId, query, client, {limit})
      return (await answered(asked)).results
    },
    enabled: query.length >= SHORTEST_SEARCH,
    staleTime: STALE.SECONDS.THIRTY,
  })

const EMPTY = {query: '', debouncedQuery: ''}

/** A search field: what is typed, and what of it has settled and is searched for. */
export function useSearchState(delayMs = 300) {
  const [{query, debouncedQuery}, setState] = useState(EMPTY)
  useEffect(() => {
    if (query === debouncedQuery) return
    // A letter can be on its way here: it stays.
    const settle = () => setState(now => ({...now, debouncedQuery: query}))
    const timer = setTimeout(settle, delayMs)
    return () => clearTimeout(timer)
  }, [query, debouncedQuery, delayMs])
  return {
    query,
    debouncedQuery,
    isSearching: query !== '' && query !== debouncedQuery,
    setQuery: (text: string) => setState(now => ({...now, query: text})),
    clearSearch: () => setState(EMPTY),
  }
}

type Found = FoundInConversation['results']
const NONE: Found = []

export const useFlattenedSearchResults = (
  pages: readonly FoundInConversation[] | undefined,
): Found => useMemo(() => pages?.flatMap(({results}) => results) ?? NONE, [pages])

const NOTHING: Required<Pick<FoundAnywhere, 'messages' | 'conversations'>> = {
  messages: [],
  conversations: [],
}

/** The conversations come with the first page alone. */
export const useFlattenedGlobalResults = (pages: readonly FoundAnywhere[] | undefined) =>
  useMemo(
    () =>
      pages
        ? {
            messages: pages.flatMap(({messages}) => messages),
            conversations: pages[0]?.conversations ?? [],
          }
        : NOTHING,
    [pages],
  )
