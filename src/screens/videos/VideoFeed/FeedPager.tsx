import {type ReactNode, type Ref, useImperativeHandle, useState} from 'react'
import {type ScrollViewInstance, StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  type ScrollHandlers,
  type SharedValue,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useDragMoments} from '@/platform/drag-moments'
import {PAGE, PAGED} from '@/platform/page-snap'

export interface FeedPagerHandle {
  show(page: number, animated?: boolean): void
}

interface Props {
  ref: Ref<FeedPagerHandle>
  count: number
  height: number
  /** 0 to 1: a finger moves the pages. */
  isDragging: SharedValue<number>
  renderPage: (index: number) => ReactNode
  keyOf: (index: number) => string
  /** The page at which the pager has come to rest. */
  onRest: (page: number) => void
}

/** So many pages stand on either side of the one that is nearest. */
const AROUND = 2
/** Closer than this to a page, it rests there. */
const NEAR = 1.5

/** Pages above one another, of which those near the one in sight are drawn. */
export function FeedPager({ref, count, height, isDragging, renderPage, keyOf, onRest}: Props) {
  const view = useAnimatedRef<ScrollViewInstance>()
  const touchingSV = useSharedValue(0)
  const nearest = useSharedValue(0)
  const [middle, setMiddle] = useState(0)
  useImperativeHandle(ref, () => ({
    show(page, animated = false) {
      view.current?.scrollTo({x: 0, y: page * height, animated})
      if (!animated) setMiddle(page)
    },
  }))

  const onMomentumSettled = (offset: number) => {
    if (height > 0) onRest(Math.min(count - 1, Math.max(0, Math.round(offset / height))))
  }
  const isAtPage = (offset: number) => {
    'worklet'
    return Math.abs(offset - Math.round(offset / height) * height) < NEAR
  }
  const handlers: ScrollHandlers<Record<string, unknown>> = {
    onBeginDrag() {
      'worklet'
      touchingSV.set(1)
      isDragging.set(withTiming(1, {duration: 150}))
    },
    onEndDrag({contentOffset}) {
      'worklet'
      touchingSV.set(0)
      isDragging.set(withTiming(0, {duration: 300}))
      // Stopped right on a page it has no way to go.
      if (isAtPage(contentOffset.y)) scheduleOnRN(onMomentumSettled, contentOffset.y)
    },
    onScroll({contentOffset}) {
      'worklet'
      const page = Math.round(contentOffset.y / height)
      if (page !== nearest.get()) {
        nearest.set(page)
        scheduleOnRN(setMiddle, page)
      }
      // A wheel or a key has no drag that could end.
      if (touchingSV.get() === 0 && isAtPage(contentOffset.y)) {
        scheduleOnRN(onMomentumSettled, contentOffset.y)
      }
    },
    onMomentumEnd({contentOffset}) {
      'worklet'
      if (touchingSV.get() === 0) {
        cancelAnimation(isDragging)
        isDragging.set(0)
      }
      scheduleOnRN(onMomentumSettled, contentOffset.y)
    },
  }
  const onScroll = useAnimatedScrollHandler(handlers)
  const moments = useDragMoments(handlers)

  const first = Math.max(0, middle - AROUND)
  const drawn = Array.from(
    {length: Math.max(0, Math.min(count, middle + AROUND + 1) - first)},
    (_, step) => first + step,
  )
  return (
    <Animated.ScrollView
      {...PAGED}
      {...moments}
      testID="videoFeedPager"
      ref={view}
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      scrollsToTop={false}
      scrollEventThrottle={16}
      onScroll={onScroll}
      style={[StyleSheet.absoluteFill, PAGED.style]}
      contentContainerStyle={{height: count * height}}
    >
      {drawn.map(index => (
        <View
          key={keyOf(index)}
          style={[styles.page, PAGE, {height, top: index * height}]}
          aria-hidden={index !== middle}
        >
          {renderPage(index)}
        </View>
      ))}
    </Animated.ScrollView>
  )
}

const styles = StyleSheet.create({
  page: {position: 'absolute', left: 0, right: 0, overflow: 'hidden'},
})
