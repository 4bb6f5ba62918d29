import type {QueryClient, QueryKey} from '@tanstack/react-query'

/**
 * Lets a page show at once what a list already knows of its thing. The page asks for it all the same: a
 * list's record may lack what the page tells. One that was loaded for the page stays.
 */
export function seedRecord(queryClient: QueryClient, queryKey: QueryKey, record: object) {
  if (queryClient.getQueryData(queryKey)) return
  queryClient.setQueryData(queryKey, record, {updatedAt: 0})
}
