import {usePanGesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  type SharedValue,
  scrollTo,
  useAnimatedReaction,
  useSharedValue,
  withDecay,
} from 'react-native-reanimated'
import type {PageScroller} from './PagerItem'

/** The header covers the page's top: a finger that drags the header scrolls the page below it. */
export function useHeaderDrag(
  scrollers: SharedValue<(PageScroller | null)[]>,
  currentPage: number,
  scrollY: SharedValue<number>,
) {
  const start = useSharedValue(0)
  const dragged = useSharedValue<number | null>(null)

  useAnimatedReaction(
    () => dragged.get(),
    (to, before) => {
      // Another page has come under the header, which nobody drags: it keeps its place.
      if (to === before) return
      const scroller = scrollers.get()[currentPage]
      if (to !== null && scroller) scrollTo(scroller, 0, Math.max(to, 0), false)
    },
  )

  const pan = usePanGesture({
    activeOffsetY: [-8, 8],
    failOffsetX: [-12, 12],
    onBegin: () => {
      'worklet'
      cancelAnimation(dragged)
    },
    onActivate: () => {
      'worklet'
      start.set(scrollY.get())
    },
    onUpdate: event => {
      'worklet'
      dragged.set(start.get() - event.translationY)
    },
    onDeactivate: event => {
      'worklet'
      const from = start.get() - event.translationY
      dragged.set(from)
      dragged.set(withDecay({velocity: -event.velocityY}))
    },
  })
  const scrollBy = (distance: number) => dragged.set(scrollY.get() + distance)
  /** Whatever else moves the page ends the header's run-out, which would take it back. */
  const stop = () => {
    'worklet'
    cancelAnimation(dragged)
  }
  return {pan, scrollBy, stop}
}
