import {
  type InfiniteData,
  keepPreviousData,
  type QueryKey,
  useInfiniteQuery,
} from '@tanstack/react-query'
import {useSession} from '@/state/session'
import type {When} from './hooks'

interface Page {
  cursor?: string
  hasMore?: boolean
}

interface WhenPaged extends When {
  /** The pages of the key before stay on show while those of a new one load. */
  keepsLast?: boolean
}

/** A list of the marketplace that comes page by page. */
export function useCommercePages<P extends Page>(
  queryKey: QueryKey,
  ask: (cursor: string | undefined) => Promise<P>,
  {enabled = true, isOwn = false, keepsLast = false, ...when}: WhenPaged = {},
) {
  const {hasSession} = useSession()
  return useInfiniteQuery({
    queryKey,
    queryFn: ({pageParam}) => ask(pageParam),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({cursor, hasMore = true}) => (hasMore && cursor) || undefined,
    enabled: Boolean(enabled) && (hasSession || !isOwn),
    placeholderData: keepsLast ? keepPreviousData : undefined,
    ...when,
  })
}

/** The rows of all pages that are there. */
export const rowsOf = <P, Row>(data: InfiniteData<P> | undefined, rows: (page: P) => Row[]) =>
  data?.pages.flatMap(rows) ?? []
