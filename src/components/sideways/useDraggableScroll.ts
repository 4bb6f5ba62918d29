import {type Ref, useRef} from 'react'
import type {ScrollViewInstance} from 'react-native'

interface Options {
  /** The caller's own. */
  outerRef?: Ref<ScrollViewInstance>
  /** What a pointer shows over a row that it can drag; a phone's rows follow the finger by themselves. */
  cursor?: string
}

/** A sideways row, and one reference that feeds it and the caller's. */
export function useDraggableScroll({outerRef}: Options) {
  const row = useRef<ScrollViewInstance>(null)
  const refs = (view: ScrollViewInstance | null) => {
    row.current = view
    if (typeof outerRef === 'function') outerRef(view)
    else if (outerRef) outerRef.current = view
  }
  return {row, refs}
}
