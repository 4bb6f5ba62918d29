import {useAskOn} from '@/state/queries/useAskOn'

/** More than the tallest phone shows. */
const A_SCREENFUL = 12

interface Pages {
  hasNextPage: boolean
  isFetching: boolean
  error: unknown
  fetchNextPage: (options?: {cancelRefetch?: boolean}) => Promise<unknown>
}

/**
 * For a search in a list that comes page by page: it looks through what is there, and the next pages are
 * asked for until those that are `found` fill the screen, or the list ends.
 */
export function useReadOn(query: Pages, isSearching: boolean, found: number) {
  const {hasNextPage, isFetching, error, fetchNextPage} = query
  const goesOn = isSearching && found < A_SCREENFUL && hasNextPage && !isFetching && !error
  // The list itself may have asked for it just now.
  useAskOn(goesOn, () => fetchNextPage({cancelRefetch: false}))
}
