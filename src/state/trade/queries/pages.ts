import {
  type InfiniteData,
  keepPreviousData,
  type QueryClient,
  type QueryFilters,
  type QueryKey,
  type UseInfiniteQueryResult,
  type UseQueryResult,
  useInfiniteQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {useState} from 'react'
import {useStable} from '@/base/useStable'
import {nextCursor} from '@/state/queries/next-cursor'
import {useAskOn} from '@/state/queries/useAskOn'
import {useSession} from '@/state/session'
import {staysGone, type When, withoutWithheld} from './hooks'
import {NAMES_PEOPLE} from './names'

interface Page {
  cursor?: string
  hasMore?: boolean
}

/** A query, to what tells when it is to be read again. */
export interface Asked {
  state: {data?: InfiniteData<unknown>}
}

interface WhenPaged extends Omit<When, 'refetchInterval' | 'select'> {
  refetchInterval?: number | ((query: Asked) => number)
  /** The pages of the key before stay on show while those of a new one load. */
  keepsLast?: boolean
}

/** Where the next page begins. Not every list says whether there is one. */
export const nextPage = (
  page: Page,
  pages: readonly object[],
  last: string | undefined,
  asked: (string | undefined)[],
) => (page.hasMore === false ? undefined : nextCursor(page, pages, last, asked))

/** A list of the marketplace that comes page by page. */
export function useCommercePages<P extends Page>(
  queryKey: QueryKey,
  ask: (cursor: string | undefined) => Promise<P>,
  {enabled = true, isOwn = false, keepsLast = false, ...when}: WhenPaged = {},
) {
  const {hasSession} = useSession()
  const queryClient = useQueryClient()
  const query = useInfiniteQuery({
    queryKey,
    queryFn: ({pageParam}) => ask(pageParam).catch(staysGone(queryClient, queryKey)),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextPage,
    enabled: Boolean(enabled) && (hasSession || !isOwn),
    placeholderData: keepsLast ? keepPreviousData : undefined,
    // Read anew, it stays the same list for as long as it says the same.
    structuralSharing: true,
    meta: NAMES_PEOPLE,
    ...when,
  })
  return withoutWithheld(query)
}

/**
 * For a search, which may have to read all of them: in large pages, and under a key of its own. No change reads them anew,
 * since each puts its row right by itself. Each search begins anew, with what has come since.
 */
export function useSoughtPages<P extends Page>(
  queryKey: QueryKey,
  ask: (cursor: string | undefined, limit: string) => Promise<P>,
  isOn: boolean,
) {
  const [{wasOn, turn}, setTurn] = useState({wasOn: isOn, turn: 0})
  if (isOn !== wasOn) setTurn({wasOn: isOn, turn: turn + 1})
  return useCommercePages([...queryKey, turn], cursor => ask(cursor, '100'), {
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
    enabled: isOn,
    isOwn: true,
  })
}

/** Reads a list on to its last page, or to so many, as long as it is shown. */
export function useToLastPage(
  query: UseInfiniteQueryResult<InfiniteData<unknown>>,
  mostPages = Number.POSITIVE_INFINITY,
) {
  const {hasNextPage, fetchNextPage} = query
  // Where there are no more pages, nothing else is read: a list that is only read anew draws nobody.
  const readsOn =
    hasNextPage && !query.isFetching && !query.isError && pagesIn(query.data) < mostPages
  // Others that show the list read on, too: one request will do.
  useAskOn(readsOn, () => fetchNextPage({cancelRefetch: false}))
}

export const pagesIn = (data: InfiniteData<unknown> | undefined) => data?.pages.length ?? 0

/** What a list asks of the pages that it is drawn from. */
export interface Pages {
  hasNextPage: boolean
  isFetching: boolean
  isFetchingNextPage: boolean
  error: unknown
  fetchNextPage: (options?: {cancelRefetch?: boolean}) => Promise<unknown>
  refetch: () => Promise<unknown>
}

/** Two sources of one list: their next pages come together. What fails is told of the first; the other is left out. */
export function joinPages(first: Pages, second: Pages): Pages {
  const secondHasNext = second.hasNextPage && !second.error
  return {
    hasNextPage: first.hasNextPage || secondHasNext,
    isFetching: first.isFetching || second.isFetching,
    isFetchingNextPage: first.isFetchingNextPage || second.isFetchingNextPage,
    error: first.error,
    fetchNextPage: options =>
      Promise.all([
        first.hasNextPage && first.fetchNextPage(options),
        secondHasNext && second.fetchNextPage(options),
      ]),
    refetch: () => Promise.all([first.refetch(), second.refetch()]),
  }
}

/** Asks again for those sources of a list of which nothing could be loaded. Where all answered it is not there. */
export function useRetryMissing(
  ...sources: Pick<UseQueryResult, 'isLoadingError' | 'refetch'>[]
): (() => void) | undefined {
  const retry = useStable(() => {
    for (const {isLoadingError, refetch} of sources) if (isLoadingError) void refetch()
  })
  return sources.some(({isLoadingError}) => isLoadingError) ? retry : undefined
}

/** The rows of all pages that are there. */
export const rowsOf = <P, Row>(data: InfiniteData<P> | undefined, rows: (page: P) => Row[]) =>
  data?.pages.flatMap(rows) ?? []

function changeInPages<Row extends {id: string}>(
  queryClient: QueryClient,
  lists: QueryFilters,
  name: string,
  id: string,
  now: Row[],
) {
  type Pages = Partial<InfiniteData<Record<string, Row[] | undefined>>>
  queryClient.setQueriesData<Pages>(lists, data => {
    if (!data?.pages) return data
    const pages = data.pages.map(page => ({
      ...page,
      [name]: page[name]?.flatMap(one => (one.id === id ? now : [one])),
    }))
    return {...data, pages}
  })
}

/** What a change has answered takes the place of the record in every list, before they are read anew. */
export const putInPages = <Row extends {id: string}>(
  queryClient: QueryClient,
  root: string,
  name: string,
  row: Row,
) => changeInPages(queryClient, {queryKey: [root]}, name, row.id, [row])

/** What is gone leaves these lists at once. */
export const takeFromPages = (
  queryClient: QueryClient,
  lists: QueryFilters,
  name: string,
  id: string,
) => changeInPages(queryClient, lists, name, id, [])

type Rows<Row> = Record<string, Row[] | undefined>
type List<Row> = Row[] | {pages?: Rows<Row>[]} | Rows<Row>

function rowsNamed<Row>(name: string, list: List<Row> = []): Row[] {
  if (Array.isArray(list)) return list
  const pages = (list.pages ?? [list]) as Rows<Row>[]
  return pages.flatMap(page => page[name] ?? [])
}

/**
 * What the lists below these keys told last of one of their rows. Its own page opens with that, also without
 * a network.
 */
export function findListed<Row extends {id: string}>(
  queryClient: QueryClient,
  roots: readonly string[],
  name: string,
  id: string,
): Row | undefined {
  const lists = roots.flatMap(root => queryClient.getQueryCache().findAll({queryKey: [root]}))
  return lists
    .sort((one, other) => other.state.dataUpdatedAt - one.state.dataUpdatedAt)
    .flatMap(({state}) => rowsNamed(name, state.data as List<Row> | undefined))
    .find(row => row.id === id)
}

/** What the page of a row has learned holds everywhere: lists that tell another state of it are asked for anew. */
export function correctLists<Row extends {id: string; status: string}>(
  queryClient: QueryClient,
  roots: readonly string[],
  name: string,
  row: Row,
): Row {
  void queryClient.invalidateQueries({
    predicate: ({queryKey: [root], state}) =>
      roots.includes(String(root)) &&
      // What is on its way tells it already.
      state.fetchStatus === 'idle' &&
      rowsNamed(name, state.data as List<Row> | undefined).some(
        ({id, status}) => id === row.id && status !== row.status,
      ),
  })
  return row
}
