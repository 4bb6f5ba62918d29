import {listPlaybooks, type Playbook, suggestPlaybooks} from '@/lib/business/api/playbooks'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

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
  const list = useCommerceQuery(['plus', 'playbooks'], () => listPlaybooks(), {
    staleTime: STALE.HOURS.ONE,
    isOwn: true,
  })
  const fitting = useCommerceQuery(
    ['plus', 'playbooks', 'suggest', words],
    () => suggestPlaybooks(words),
    {staleTime: STALE.MINUTES.FIVE, enabled: words.length >= SHORTEST, isOwn: true},
  )
  const suggested = (fitting.data ?? []).flatMap(({key}) => key ?? [])
  return {
    kinds: orderedKinds(list.data ?? [], suggested),
    suggested,
    isLoading: list.isLoading,
  }
}
