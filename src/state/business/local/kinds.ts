import type {Playbook} from '@/lib/business/api/playbooks'
import {usePlaybookSuggestQuery, usePlaybooksQuery} from '../queries/playbooks'

const SHORTEST = 3

/** The suggested ones come first, in their order; the others stay as they are. */
export function orderedKinds(playbooks: readonly Playbook[], suggested: readonly string[]) {
  const rank = ({key = ''}: Playbook) => {
    const at = suggested.indexOf(key)
    return at < 0 ? suggested.length : at
  }
  return playbooks.toSorted((a, b) => rank(a) - rank(b))
}

/** The ready-made businesses, those first that fit the words. */
export function useProjectKinds(typed: string) {
  const words = typed.trim().toLowerCase()
  const list = usePlaybooksQuery()
  const isLong = words.length >= SHORTEST
  const fitting = usePlaybookSuggestQuery(words, isLong)
  // The last answer stays while somebody types on.
  const suggested = isLong ? (fitting.data ?? []).flatMap(({key}) => key ?? []) : []
  return {
    kinds: orderedKinds(list.data ?? [], suggested),
    suggested,
    isLoading: list.isLoading,
  }
}
