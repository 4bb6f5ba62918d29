import {type RefObject, useLayoutEffect, useRef, useState} from 'react'
import {useIsAtRest} from '@/state/shell/layers'
import type {ListRef} from './List'

type Rows<Item> = ArrayLike<Item> | null | undefined

const NONE: readonly number[] = []

/** The places in sight where a row has just made way for another: a finger on its way there would hit the wrong one. */
export function useNewPlaces<Item>(
  list: RefObject<Pick<ListRef<Item>, 'getLayout' | 'computeVisibleIndices'> | null>,
  rows: Rows<Item>,
  keyOf?: (item: Item, index: number) => string,
  showsNewTop = false,
): readonly number[] {
  const [places, setPlaces] = useState(NONE)
  const drawn = useRef(rows)
  useLayoutEffect(() => {
    const before = drawn.current
    drawn.current = rows
    // Nothing is in sight before the list knows where its rows stand.
    if (!keyOf || !before || !rows || !list.current?.getLayout(0)) return
    const {startIndex, endIndex} = list.current.computeVisibleIndices()
    const changed: number[] = []
    // What it shows as yet is further down by now.
    const first = showsNewTop ? 0 : startIndex
    const last = Math.min(first + endIndex - startIndex, before.length - 1, rows.length - 1)
    for (let at = first; at <= last; at++) {
      if (keyOf(before[at]!, at) !== keyOf(rows[at]!, at)) changed.push(at)
    }
    if (changed.length) setPlaces(changed)
  }, [rows])
  return useIsAtRest(places) ? NONE : places
}
