import {type ComponentProps, type Ref, useContext, useEffect, useState} from 'react'
import type {ScrollViewInstance} from 'react-native'
import {GestureDetector, useNativeGesture} from 'react-native-gesture-handler'
import Animated, {
  type AnimatedRef,
  type ScrollHandler,
  type SharedValue,
  scrollTo,
  useAnimatedRef,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useFingerScroll} from '@/platform/finger-scroll'
import {useSpareDrags} from '@/platform/scroll-touches'
import {PanelContext} from './panel'

/** What a body knows of itself, whichever page of the panel is in front. */
interface Own {
  scroller: AnimatedRef<ScrollViewInstance>
  /** How far it is scrolled. */
  place: SharedValue<number>
  /** A finger is on it. */
  touched: SharedValue<boolean>
}

type ViewProps = Omit<ComponentProps<typeof Animated.ScrollView>, 'ref'> & {
  ref?: Ref<ScrollViewInstance>
}

/**
 * A scrolling body of the panel around it: the scroll view to draw it with, and the worklet that its
 * scroll events go to. The panel moves with the finger once the body is at its top.
 */
export function useScrollBody() {
  const {scrolled, dragging, holds, growAt, grow} = useContext(PanelContext)
  const scroller = useAnimatedRef<ScrollViewInstance>()
  const place = useSharedValue(0)
  const touched = useSharedValue(false)
  // Lists start anew with another component.
  const [ScrollView] = useState(() => (props: ViewProps) => (
    <PanelScrollView {...props} own={{scroller, place, touched}} />
  ))
  const onBodyScroll: ScrollHandler = event => {
    'worklet'
    const {y} = event.contentOffset
    if (holds()) {
      // What a finger would scroll meanwhile is taken back. A wheel or a reader wants to see more.
      if (y > 0.5) scrollTo(scroller, 0, 0, false)
      if (y > growAt && !dragging.get()) scheduleOnRN(grow)
      return
    }
    if (y > growAt && place.get() <= growAt) scheduleOnRN(grow)
    place.set(y)
    if (touched.get()) scrolled.set(y)
  }
  return {ScrollView, onBodyScroll}
}

const NOBODY = {current: null}

function PanelScrollView({own, ref, ...rest}: ViewProps & {own: Own}) {
  const {scroller, place, touched} = own
  const {pan, swipe, scrolled, holds, growsFirst, sharesDrags} = useContext(PanelContext)
  useSpareDrags(pan && !sharesDrags ? scroller : NOBODY, growsFirst)
  useFingerScroll(scroller, sharesDrags, holds, swipe !== undefined)
  useEffect(() => () => scrolled.set(0), [scrolled])
  const scroll = useNativeGesture({
    simultaneousWith: pan && swipe ? [pan, swipe] : pan,
    disallowInterruption: true,
    shouldCancelWhenOutside: false,
    onBegin: () => {
      'worklet'
      touched.set(true)
      scrolled.set(place.get())
    },
    onFinalize: () => {
      'worklet'
      touched.set(false)
      scrolled.set(0)
    },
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
