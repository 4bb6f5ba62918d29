import {ListFooter} from './ListFooter'

interface Props {
  query: {
    isFetchingNextPage: boolean
    hasNextPage: boolean
    error: unknown
    fetchNextPage: () => unknown
  }
}

/** Below the last row of a list that is loaded page by page: the next page on its way, or its failure. */
export const NextPage = ({
  query: {isFetchingNextPage, hasNextPage, error, fetchNextPage},
}: Props) => (
  <ListFooter
    isFetchingNextPage={isFetchingNextPage}
    hasNextPage={hasNextPage}
    error={error}
    onRetry={fetchNextPage}
    style={{borderTopWidth: 0}}
  />
)
