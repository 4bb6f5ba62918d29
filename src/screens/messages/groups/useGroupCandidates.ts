import {useOwnPeople} from '@/components/people/useOwnPeople'
import {canSearchOwnUsers} from '@/state/people/queries/own-users/search'
import {useRecentPeople} from '@/state/people/useSearchablePeople'

/** Who can be in a group: own users alone. Before anything is typed, those whom one writes with. */
export function useGroupCandidates(query: string, excluded: readonly string[] = []) {
  const recent = useRecentPeople(!canSearchOwnUsers(query))
  const {people, ...rest} = useOwnPeople(query, recent)
  return {...rest, people: people.filter(one => !excluded.includes(one.did))}
}
