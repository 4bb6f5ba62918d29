import type {InfiniteData, QueryClient, QueryKey} from '@tanstack/react-query'

/** Paged answers under the key keep their first page only, and are asked for again from there. */
export async function truncateAndInvalidate(queryClient: QueryClient, queryKey: QueryKey) {
  queryClient.setQueriesData<InfiniteData<unknown>>({queryKey}, data => {
    if (!data) return data
    return {pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1)}
  })
  await queryClient.invalidateQueries({queryKey})
}

/** Loads a feed anew from its top. Tells whether that worked: when not, what it showed stays. */
export async function loadNewest(queryClient: QueryClient, queryKey: QueryKey): Promise<boolean> {
  await truncateAndInvalidate(queryClient, queryKey)
  return queryClient.getQueryState(queryKey)?.status !== 'error'
}
