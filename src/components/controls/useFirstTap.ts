import {useRef} from 'react'

const DOUBLE_TAP_MS = 500

/** For buttons that take each other's place: the second tap of a double tap is for neither. */
export function useFirstTap() {
  const pressedAt = useRef(0)
  return (act: () => void) => () => {
    const now = Date.now()
    if (now - pressedAt.current < DOUBLE_TAP_MS) return
    pressedAt.current = now
    act()
  }
}
