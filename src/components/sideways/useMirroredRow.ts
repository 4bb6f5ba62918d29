import {useRef} from 'react'
import type {ScrollViewInstance} from 'react-native'

/**
 * For a sideways row whose pieces stand in reversed order (`isReversed`): reading begins at its far end, where it stays
 * until somebody drags it.
 */
export function useMirroredRow(isReversed: boolean) {
  const ref = useRef<ScrollViewInstance>(null)
  const isTouched = useRef(false)
  const toStart = () => {
    if (isReversed && !isTouched.current) ref.current?.scrollToEnd({animated: false})
  }
  return {
    ref,
    onLayout: toStart,
    onContentSizeChange: toStart,
    onScrollBeginDrag() {
      isTouched.current = true
    },
  }
}
