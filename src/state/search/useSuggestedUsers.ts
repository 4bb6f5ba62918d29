import type {ProfileView} from '@/atproto/lexicon/actor'
import {useInterestsDisplayNames} from '@/state/interests'
import {useActorSearch} from '@/state/people/queries/graph/actor-search'
import {useGetSuggestedUsersQuery} from '@/state/people/queries/graph/suggested-users'

interface Options {
  /** An interest; without it, all that the reader cares about. */
  category?: string | null
  /** Looks for people by the interest's name: the network's suggestions know English alone. */
  search?: boolean
  overrideInterests?: string[]
}

export interface SuggestedUsers {
  data: {actors: ProfileView[]; recId?: string} | undefined
  isLoading: boolean
  error: unknown
  isRefetching: boolean
  refetch: () => Promise<{error: unknown}>
}

const PAGE = 10

/** People to follow. What is found by a search has further pages. */
export function useSuggestedUsers({
  category = null,
  search = false,
  overrideInterests,
}: Options): SuggestedUsers & {pages?: ReturnType<typeof useActorSearch>} {
  const names = useInterestsDisplayNames()
  const suggested = useGetSuggestedUsersQuery({enabled: !search, category, overrideInterests})
  const found = useActorSearch({
    enabled: search,
    query: category ? (names[category] ?? '') : '',
    limit: PAGE,
  })
  if (!search) {
    const {data, isLoading, error, isRefetching, refetch} = suggested
    return {data, isLoading, error, isRefetching, refetch}
  }
  const {data, isLoading, error, isRefetching, isFetchNextPageError, refetch} = found
  return {
    data: data && {actors: data.pages.flatMap(({actors}) => actors)},
    isLoading,
    // A next page that failed takes away nothing of what is there.
    error: isFetchNextPageError ? null : error,
    isRefetching,
    refetch,
    pages: found,
  }
}
