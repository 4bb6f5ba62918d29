import {useEffect, useRef} from 'react'

/** Whether the step still shows: an answer that comes later means nothing to the step after it. */
export function useIsHere() {
  const isHere = useRef(false)
  useEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
    }
  }, [])
  return () => isHere.current
}
