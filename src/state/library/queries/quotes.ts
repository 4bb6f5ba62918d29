/*
 * Fetches the quote of the day and the quotes to browse, under keys with the same first part, so
 * that invalidating by it reaches both.
 */
import {useInfiniteQuery, useQuery} from '@tanstack/react-query'
import {LIBRARY_QUERY_KEYS as KEYS} from '@/lib/library/api/keys'
import {getDailyQuote, getLibraryQuotes} from '@/lib/library/api/requests'
import {STALE} from '@/state/queries'
import {nextLibraryPage} from './pages'

export const useDailyQuoteQuery = () =>
  useQuery({
    queryKey: [KEYS.quotes, 'daily'],
    queryFn: () => getDailyQuote(),
    staleTime: STALE.HOURS.ONE,
  })

/**
 * Each importance has its own pages. The first is asked for without a cursor, and an undefined
 * next cursor ends the list.
 */
export const useLibraryQuotesQuery = (importance?: number, enabled = true) =>
  useInfiniteQuery({
    queryKey: [KEYS.quotes, 'browse', importance],
    queryFn: ({pageParam}) => getLibraryQuotes(pageParam, importance),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextLibraryPage,
    staleTime: STALE.MINUTES.FIVE,
    enabled,
  })
