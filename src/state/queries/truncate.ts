import {hashKey, type InfiniteData, type QueryClient, type QueryKey} from '@tanstack/react-query'

/** Paged answers under the key keep their first page only, and are asked for again from there. */
export async function truncateAndInvalidate(queryClient: QueryClient, queryKey: QueryKey) {
  queryClient.setQueriesData<InfiniteData<unknown>>({queryKey}, data => {
    if (!data) return data
    return {pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1)}
  })
  await queryClient.invalidateQueries({queryKey})
}

const LOOKS_MS = 100

/** The last load of each feed: an earlier one ends together with it. */
const running = new Map<string, object>()

/**
 * Loads a feed anew from its top. Tells whether that worked: when not, what it showed stays. So it does once it is too
 * late, for somebody who has begun to read it, say.
 */
export async function loadNewest(
  queryClient: QueryClient,
  queryKey: QueryKey,
  isTooLate = () => false,
): Promise<boolean> {
  const key = hashKey(queryKey)
  const mine = {}
  running.set(key, mine)
  const watch = setInterval(() => {
    // Whoever has asked for it meanwhile, by a pull say, waits for it.
    if (running.get(key) === mine && isTooLate()) void queryClient.cancelQueries({queryKey})
  }, LOOKS_MS)
  await truncateAndInvalidate(queryClient, queryKey)
  clearInterval(watch)
  if (running.get(key) === mine) running.delete(key)
  const {
    status,
    isInvalidated,
    dataUpdatedAt: updatedAt,
  } = queryClient.getQueryState(queryKey) ?? {}
  if (status === 'error') return false
  // Else it would be loaded all the same where it is next shown.
  if (isInvalidated) queryClient.setQueryData(queryKey, (data: unknown) => data, {updatedAt})
  return !isInvalidated
}
