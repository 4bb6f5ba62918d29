import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {once, useRecentPeople} from '@/components/people/useSearchablePeople'
import type {ChatMember} from '@/lib/api/mirvak/chat/types'
import {useMirvakUsersBulkQuery} from '@/state/queries/own-users/own-users'
import {canSearchOwnUsers, useOwnUserSearch} from '@/state/queries/own-users/search'
import {useSession} from '@/state/session'

/** Somebody who was found, as the rest of the app knows people. */
export const profileOf = ({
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

/** Who can be in a group: own users alone. Before anything is typed, those whom one writes with. */
export function useGroupCandidates(query: string, excluded: readonly string[] = []) {
  const did = useSession().currentAccount?.did ?? ''
  const isSearch = canSearchOwnUsers(query)
  const search = useOwnUserSearch(query)
  const recent = useRecentPeople(!isSearch)
  const known = once(recent.people, did)
  const ownUsers = useMirvakUsersBulkQuery(isSearch ? [] : known.map(person => person.did))
  const among = (people: AnyProfileView[]) => people.filter(one => !excluded.includes(one.did))
  if (isSearch) {
    return {
      people: among(once((search.data ?? []).map(profileOf), did)),
      isPending: search.isPending,
      error: search.data ? undefined : search.error,
      refetch: () => void search.refetch(),
    }
  }
  const {data, isPending, error, refetch} = ownUsers
  return {
    people: among(known.filter(person => data && Object.hasOwn(data, person.did))),
    isPending: recent.isPending || (known.length > 0 && isPending),
    error: data ? undefined : error,
    refetch: () => void refetch(),
  }
}
