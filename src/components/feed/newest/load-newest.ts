import type {QueryClient, QueryKey} from '@tanstack/react-query'
import {truncateAndInvalidate} from '@/state/queries/truncate'

/** Loads a feed anew from its top. Tells whether that worked: when not, what it showed stays. */
export async function loadNewest(queryClient: QueryClient, queryKey: QueryKey): Promise<boolean> {
  await truncateAndInvalidate(queryClient, queryKey)
  return queryClient.getQueryState(queryKey)?.status !== 'error'
}
