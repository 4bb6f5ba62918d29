import type {ProfileView} from '@/atproto/lexicon/actor'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAskOn} from '@/state/queries/useAskOn'

const TOO_FEW = 3

interface Options {
  interest: string | null
  data: {pages: {actors: ProfileView[]}[]} | undefined
  isLoading: boolean
  isFetchingNextPage: boolean
  /** The last page asked for did not come: no other is, until people ask anew. */
  isFetchNextPageError?: boolean
  hasNextPage: boolean
  fetchNextPage: () => unknown
}

/** Loads on until there are some whom the reader does not follow yet. */
export function useLoadEnoughProfiles({
  interest,
  data,
  isLoading,
  isFetchingNextPage,
  isFetchNextPageError = false,
  hasNextPage,
  fetchNextPage,
}: Options) {
  const {logger} = useAnalytics()
  const unfollowed = data?.pages
    .flatMap(({actors}) => actors)
    .filter(({viewer}) => !viewer?.following)
  const needsMore =
    (unfollowed?.length ?? 0) <= TOO_FEW && hasNextPage && !!interest && !isFetchNextPageError
  const asks = needsMore && !isLoading && !isFetchingNextPage
  useAskOn(asks, () => {
    logger.info('Not enough suggested accounts - fetching more')
    return fetchNextPage()
  })
  return {isReady: !needsMore}
}
