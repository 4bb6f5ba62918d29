import type {RefObject} from 'react'

interface Scroller {
  getScrollableNode?: () => unknown
}

/**
 * For a scroll view that shares its touches with a gesture around it: it follows the finger, also when
 * the gesture has it, but for the times at which it `isHeld`. A phone's scroll views do so by themselves.
 */
export function useFingerScroll(
  _scroller: RefObject<Scroller | null>,
  _on: boolean,
  _isHeld: () => boolean,
  /** What lies around it can be swiped sideways. */
  _isSwiped?: boolean,
) {}

/** A gesture has taken the finger: what it pressed is let go. A phone's gestures do so by themselves. */
export function letGoOfPresses() {}
