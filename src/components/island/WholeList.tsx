import {type ReactNode, useContext, useEffect} from 'react'
import type {
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollViewInstance,
  ViewStyle,
} from 'react-native'
import {GestureDetector, useNativeGesture} from 'react-native-gesture-handler'
import Animated, {
  scrollTo,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useFingerScroll} from '@/platform/finger-scroll'
import {useSpareDrags} from '@/platform/scroll-touches'
import {IslandContext} from './context'

interface Props {
  /** Each list of an island has its own. */
  index: number
  contentContainerStyle?: ViewStyle
  onEndReached?: () => void
  children?: ReactNode
}

const NOBODY = {current: null}
/** No finger scrolls so far before the island takes it. */
const FAR = 24
/** So far from its end, in heights of itself, a list asks for more. */
const NEAR_END = 1

/** The scrolling list of an island's page. The island moves with the finger once the list is at its top. */
export function IslandWholeList({index, contentContainerStyle, onEndReached, children}: Props) {
  const island = useContext(IslandContext)
  const scroller = useAnimatedRef<ScrollViewInstance>()
  const {scrollYs, holdsLists = free, listEnd, pan} = island ?? {}

  useEffect(() => {
    if (!scrollYs) return
    return () => scrollYs.modify(note(index, 0), false)
  }, [scrollYs, index])
  const shares = island?.sharesDrags ?? false
  useSpareDrags(shares ? NOBODY : scroller, island?.growsFirst ?? false)
  useFingerScroll(scroller, shares, holdsLists)

  const near = () => onEndReached?.()
  const grow = () => island?.expandWhole?.()
  const onScroll = useAnimatedScrollHandler<{asked: number}>({
    onScroll: ({contentOffset, contentSize, layoutMeasurement}, context) => {
      const {y} = contentOffset
      if (holdsLists()) {
        // What a finger would scroll meanwhile is taken back. A wheel or a reader wants to see more.
        if (y > 0.5) scrollTo(scroller, 0, 0, false)
        if (y > FAR) scheduleOnRN(grow)
        return
      }
      scrollYs?.modify(note(index, y), false)
      const left = contentSize.height - y - layoutMeasurement.height
      if (left > NEAR_END * layoutMeasurement.height || context.asked === contentSize.height) return
      context.asked = contentSize.height
      scheduleOnRN(near)
    },
  })
  const end = useAnimatedStyle(() => ({height: listEnd?.get() ?? 0}))
  const gesture = useNativeGesture({
    simultaneousWith: pan,
    disallowInterruption: true,
    shouldCancelWhenOutside: false,
  })

  return (
    <GestureDetector gesture={gesture}>
      <Animated.ScrollView
        ref={scroller as never}
        onScroll={onScroll as (event: NativeSyntheticEvent<NativeScrollEvent>) => void}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={contentContainerStyle}
      >
        {children}
        <Animated.View style={end} />
      </Animated.ScrollView>
    </GestureDetector>
  )
}

const free = () => {
  'worklet'
  return false
}

function note(index: number, y: number) {
  'worklet'
  return <T extends number[]>(all: T) => {
    'worklet'
    all[index] = y
    return all
  }
}
