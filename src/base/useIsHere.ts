import {useEffect, useRef} from 'react'

/**
 * Whether the view still stands: an answer that comes later means nothing to what took its place. A page of
 * a sheet that is on its way out is no longer `isShown`.
 */
export function useIsHere(isShown = true) {
  const isHere = useRef(false)
  useEffect(() => {
    isHere.current = isShown
    return () => {
      isHere.current = false
    }
  }, [isShown])
  return () => isHere.current
}
