import {announce} from '@/platform/accessibility'
import {useIsInSight} from '@/state/shell/in-sight'
import {useChanges} from '@/state/shell/noticed'

/** Whoever waits for work has their eyes on the road: the `words` are said when more is `asked` for. */
export function useAskedHeard(asked: readonly {id: string}[], words: string) {
  const isInSight = useIsInSight()
  useChanges(
    asked,
    (now, before) => {
      if (now.some(({id}) => before.every(one => one.id !== id))) announce(words)
    },
    isInSight,
  )
}
