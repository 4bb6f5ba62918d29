import {type RefObject, useEffectEvent, useLayoutEffect, useRef} from 'react'
import type {ListRef} from '@/components/List/List'
import type {FeedRow} from '../rows'
import {isAtTop, showTop} from './top'

/**
 * A list leaves what it shows where it is. Whoever is at the top of a feed sees what has come there all the same,
 * whatever has read it anew.
 */
export function useNewTop(
  list: RefObject<ListRef<FeedRow> | null>,
  readAt: number | undefined,
  headerOffset: number,
) {
  const wasAtTop = useRef(false)
  const show = useEffectEvent(() => showTop(list.current, -headerOffset))
  useLayoutEffect(() => {
    if (wasAtTop.current) show()
    const shown = list.current
    return () => {
      // This comes before the list makes room for new rows. Its ref is empty by then.
      wasAtTop.current = !!readAt && isAtTop(shown)
    }
  }, [readAt, list])
}
