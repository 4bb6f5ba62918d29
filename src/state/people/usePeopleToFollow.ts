import {chooseSuggested, type Person} from '@/lib/people/suggested'
import {useModerationOpts} from '@/state/moderation/options'
import {useActorSearch} from '@/state/people/queries/graph/actor-search'
import {usePinnedAccountsQuery} from '@/state/people/queries/graph/pinned-accounts'
import {useGetSuggestedUsersQuery} from '@/state/people/queries/graph/suggested-users'

/** The tab for all that the reader cares about. */
export const ALL = 'all'

interface PeopleQuery {
  people: Person[]
  /** By which the network knows its suggestions again. */
  recId?: string
  isPending: boolean
  error: unknown
  refetch: () => unknown
  hasNextPage: boolean
  isFetchingNextPage: boolean
  fetchNextPage: () => unknown
}

/** Whom a search finds; without one, whom the app and the network suggest for an interest. */
export function usePeopleToFollow(search: string, interest: string): PeopleQuery {
  const moderationOpts = useModerationOpts()
  const found = useActorSearch({query: search, enabled: true, maintainData: true})
  const pinned = usePinnedAccountsQuery()
  const suggested = useGetSuggestedUsersQuery({category: interest === ALL ? null : interest})
  if (search) {
    const {data, error, refetch, hasNextPage, isFetchingNextPage, fetchNextPage} = found
    const people = data?.pages.flatMap(({actors}) => actors) ?? []
    // What the last search has not found says nothing of this one.
    const isPending = found.isPending || (found.isPlaceholderData && !people.length)
    return {people, isPending, error, refetch, hasNextPage, isFetchingNextPage, fetchNextPage}
  }
  const {data, error, refetch} = suggested
  const first = interest === ALL ? (pinned.data ?? []) : []
  // Those who come first would else push the others down.
  const isPending = suggested.isPending || (interest === ALL && pinned.isLoading)
  return {
    people: isPending ? [] : chooseSuggested([first, data?.actors ?? []], moderationOpts),
    recId: data?.recId,
    isPending,
    error,
    refetch,
    hasNextPage: false,
    isFetchingNextPage: false,
    fetchNextPage() {},
  }
}
