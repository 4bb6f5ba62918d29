import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ChatMember} from '@/lib/messages/api/types'
import {countsAsSearch} from '@/lib/strings/limits'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useMirvakUsersBulkQuery} from '@/state/people/queries/own-users/own-users'
import {useOwnUserSearch} from '@/state/people/queries/own-users/search'
import {once} from '@/state/people/useSearchablePeople'
import {useSession} from '@/state/session'

/** Somebody who was found, as the rest of the app knows people. */
const profileOf = ({
  did,
  handle,
  displayName,
  avatar,
}: Partial<ChatMember> & {did: string}): AnyProfileView => ({
  did,
  handle: handle || did,
  displayName: displayName || undefined,
  avatar: avatar || undefined,
  labels: [],
})

interface Known {
  people: readonly AnyProfileView[]
  isPending: boolean
  error?: unknown
  refetch?: () => unknown
}

/** Whom the own chat reaches: own users alone. Before anything is typed, those among the people that are known. */
export function useOwnPeople(query: string, known: Known) {
  const did = useSession().currentAccount?.did ?? ''
  const isSearch = countsAsSearch(query)
  const search = useOwnUserSearch(query)
  const isBlocked = useIsBlocked()
  const offered = (profiles: readonly AnyProfileView[]) =>
    once(profiles, did).filter(person => !isBlocked(person.did))
  const people = offered(known.people)
  const ownUsers = useMirvakUsersBulkQuery(isSearch ? [] : people.map(person => person.did), true)
  if (isSearch) {
    return {
      people: offered((search.data ?? []).map(profileOf)),
      isPending: search.isPending,
      error: search.data ? undefined : search.error,
      refetch: () => void search.refetch(),
    }
  }
  const {data, isPending, error, refetch} = ownUsers
  return {
    people: people.filter(person => data && Object.hasOwn(data, person.did)),
    isPending: known.isPending || (people.length > 0 && isPending),
    error: data ? undefined : (error ?? known.error),
    refetch: () => void (people.length ? refetch() : known.refetch?.()),
  }
}
