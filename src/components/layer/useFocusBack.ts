import {useEffect, useState} from 'react'
import {markFocus} from '@/platform/accessibility'

/** For what covers the screen: once it is gone, the focus stands at the control that opened it. */
export function useFocusBack() {
  // Before what stands in it takes the focus.
  const [focusBack] = useState(markFocus)
  useEffect(() => focusBack, [focusBack])
}
