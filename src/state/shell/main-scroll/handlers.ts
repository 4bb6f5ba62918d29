import {type SharedValue, useSharedValue, withSpring} from 'react-native-reanimated'
import {minimalShellMode, shellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {type DragStart, followingMode, restsHidden} from './follow'

/** What the handlers read of a list's scroll event. */
export interface ScrollMoment {
  contentOffset: {y: number}
  velocity?: {y: number}
}

function offsetOf({contentOffset}: ScrollMoment): number {
  'worklet'
  return Math.max(0, contentOffset.y)
}

/** Ties a list's scrolling to the shell's header. */
export const useMainScrollHandlers = () =>
  useSlidingHeader(minimalShellMode.headerMode, shellLayout.headerHeight)

/**
 * Ties a list's scrolling to a header over it, of which 0 shows all and 1 nothing. All of it runs on the UI
 * thread. A drag counts from its start to the moment when the list rests, its momentum included.
 */
export function useSlidingHeader(
  headerMode: SharedValue<number>,
  headerHeight: SharedValue<number>,
) {
  const start = useSharedValue<DragStart | null>(null)

  const slide = (hidden: boolean) => {
    'worklet'
    headerMode.set(withSpring(hidden ? 1 : 0, {overshootClamping: true}))
  }
  const settle = (event: ScrollMoment) => {
    'worklet'
    const began = start.get()
    if (!began) return
    start.set(null)
    slide(restsHidden(began, offsetOf(event), headerMode.get(), headerHeight.get()))
  }

  return {
    onBeginDrag(event: ScrollMoment) {
      'worklet'
      start.set({offset: offsetOf(event), mode: headerMode.get()})
    },
    onEndDrag(event: ScrollMoment) {
      'worklet'
      if (!event.velocity?.y) settle(event)
    },
    onMomentumEnd: settle,
    onScroll(event: ScrollMoment) {
      'worklet'
      const offset = offsetOf(event)
      const height = headerHeight.get()
      const began = start.get()
      if (!began) {
        if (headerMode.get() !== 0 && offset < height) slide(false)
        return
      }
      // Before the header is measured there is nothing to slide.
      if (height === 0) return
      const mode = followingMode(began, offset, height)
      if (mode !== headerMode.get()) headerMode.set(mode)
    },
  }
}
