import {useDeferredValue, useEffect, useState} from 'react'
import {type Choice, chosen, countConfirmed} from '@/lib/distribution/person'
import {useDeferredPeopleSearch} from '@/state/distribution/people'

/** The people whom the words and the choice fit, and how many there are in all. */
export function usePeople(query: string, choice: Choice) {
  const all = useDeferredPeopleSearch('')
  const found = useDeferredPeopleSearch(query)
  const shown = useDeferredValue(choice)
  const question = `${shown} ${useDeferredValue(query)}`
  const [seen, setSeen] = useState({question, ids: new Set<string>()})
  // Another question begins anew.
  if (seen.question !== question) setSeen({question, ids: new Set()})
  const people = chosen(found, shown, seen.ids)
  useEffect(() => {
    if (shown === 'open') for (const {id} of people) seen.ids.add(id)
  }, [people, shown, seen])
  return {people, question, answered: shown, total: all.length, confirmed: countConfirmed(all)}
}
