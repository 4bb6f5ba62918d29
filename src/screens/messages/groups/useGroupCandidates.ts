import {useOwnPeople} from '@/components/people/useOwnPeople'
import {countsAsSearch} from '@/lib/strings/limits'
import {useRecentPeople, useSteadyPeople} from '@/state/people/useSearchablePeople'

/** Who can be in a group: own users alone. Before anything is typed, those whom one writes with. */
export function useGroupCandidates(query: string, excluded: readonly string[] = []) {
  const recent = useRecentPeople(!countsAsSearch(query))
  const inPlace = useSteadyPeople(!recent.isPending)
  const known = {...recent, people: inPlace(recent.people)}
  const {people, ...rest} = useOwnPeople(query, known)
  return {...rest, people: people.filter(one => !excluded.includes(one.did))}
}
