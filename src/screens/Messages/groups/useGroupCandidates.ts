import {useOwnPeople} from '@/components/network/people/useOwnPeople'
import {useRecentPeople} from '@/components/network/people/useSearchablePeople'
import {canSearchOwnUsers} from '@/state/queries/own-users/search'

/** Who can be in a group: own users alone. Before anything is typed, those whom one writes with. */
export function useGroupCandidates(query: string, excluded: readonly string[] = []) {
  const recent = useRecentPeople(!canSearchOwnUsers(query))
  const {people, ...rest} = useOwnPeople(query, recent)
  return {...rest, people: people.filter(one => !excluded.includes(one.did))}
}
