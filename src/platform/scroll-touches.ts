import type {RefObject} from 'react'

interface Scroller {
  getScrollableNode?: () => unknown
}

/**
 * Hands the drags that a scroll view at its top has no use for to the gestures around it: those down,
 * and with `all` those up as well. On a phone they share every touch anyway.
 */
export function useSpareDrags(_scroller: RefObject<Scroller | null>, _all: boolean) {}

/** For a row that scrolls sideways within such a scroll view: it leaves the same drags to the gestures. */
export const SIDEWAYS_WITHIN = {}

/** Leaves the drags along a view to its gestures, whatever scrolls in it. On a phone they have them. */
export function useDragsAlong(_view: RefObject<unknown>) {}
