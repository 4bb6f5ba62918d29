import {useEffect, useRef} from 'react'

/** Whether the view still stands: an answer that comes later means nothing to what took its place. */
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
