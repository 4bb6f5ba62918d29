import {useEffect, useRef, useState} from 'react'

/**
 * For what comes up where a thumb is tapping: in the rhythm of the game nobody presses it by accident. Only
 * a press that began late enough counts.
 */
export function useLatePress(afterMs: number, onPress: () => void) {
  const [isReady, setReady] = useState(false)
  const wasEarly = useRef(false)
  useEffect(() => {
    const timer = setTimeout(setReady, afterMs, true)
    return () => clearTimeout(timer)
  }, [afterMs])
  return {
    isReady,
    onPressIn() {
      wasEarly.current = !isReady
    },
    onPress() {
      if (isReady && !wasEarly.current) onPress()
    },
  }
}
