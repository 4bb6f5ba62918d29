import {type ComponentProps, type Ref, useContext, useEffect} from 'react'
import type {ScrollViewInstance} from 'react-native'
import {GestureDetector, useNativeGesture} from 'react-native-gesture-handler'
import Animated, {
  type AnimatedRef,
  type ScrollHandler,
  scrollTo,
  useAnimatedRef,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useSpareDrags} from '@/platform/scroll-touches'
import {SheetBodyContext} from './context'

type Scroller = AnimatedRef<ScrollViewInstance>

type Props = Omit<ComponentProps<typeof Animated.ScrollView>, 'ref'> & {
  scroller: Scroller
  ref?: Ref<ScrollViewInstance>
}

/** A scroll view under whose finger the sheet can start to move, and that can scroll on when it stops. */
export function SheetScrollView({scroller, ref, ...rest}: Props) {
  const {pan, canGrow, scrolled} = useContext(SheetBodyContext)
  useEffect(() => () => scrolled.set(0), [scrolled])
  useSpareDrags(scroller, canGrow)
  const scroll = useNativeGesture({
    simultaneousWith: pan,
    disallowInterruption: true,
    shouldCancelWhenOutside: false,
  })
  return (
    <GestureDetector gesture={scroll}>
      <Animated.ScrollView
        {...rest}
        ref={(view: ScrollViewInstance | null) => {
          scroller(view as ScrollViewInstance)
          if (typeof ref === 'function') ref(view)
          else if (ref) ref.current = view
        }}
      />
    </GestureDetector>
  )
}

/** Tells the sheet how far its body is scrolled: a worklet for the scroll events of the `scroller`. */
export function useSheetScroll(): {scroller: Scroller; onSheetScroll: ScrollHandler} {
  const {scrolled, dragging, grow} = useContext(SheetBodyContext)
  const scroller = useAnimatedRef<ScrollViewInstance>()
  const onSheetScroll: ScrollHandler = event => {
    'worklet'
    const {y} = event.contentOffset
    if (dragging.get() && scrolled.get() <= 1) {
      // The finger moves the sheet; what it would scroll meanwhile is taken back.
      if (y > 1) scrollTo(scroller, 0, 0, false)
      return
    }
    if (y > 1 && scrolled.get() <= 1) scheduleOnRN(grow)
    scrolled.set(y)
  }
  return {scroller, onSheetScroll}
}
