import {Children, type ReactNode, type Ref, useImperativeHandle, useRef, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {updateActiveVideoViewAsync} from '@/components/List/active-video'
import {atoms as a} from '@/components/theme'
import {SIDEWAYS_WITHIN} from '@/platform/scroll-touches'
import {pageOffset, pageProgress} from './geometry'

/** "dragging" from the first touch until a page stands still, "settling" on the way to a page asked for. */
type DragState = 'idle' | 'dragging' | 'settling'

/** Where a pager is, for what follows it on the UI thread. */
export interface PagerDrag {
  /** In pages, fractional between two of them. */
  dragProgress: SharedValue<number>
  dragState: SharedValue<DragState>
}

export const usePagerDrag = (initialPage = 0): PagerDrag => ({
  dragProgress: useSharedValue(initialPage),
  dragState: useSharedValue<DragState>('idle'),
})

export interface PagerHandle {
  setPage: (page: number, animated?: boolean) => void
}

interface Props extends PagerDrag {
  ref?: Ref<PagerHandle>
  initialPage?: number
  /** Runs once a page fills more than half of the pager, and at once for one that `setPage` asks for. */
  onPageSelected?: (page: number) => void
  /** For a row of pictures: without tabs, a screen reader finds the next one only in the row itself. */
  readsAll?: boolean
  children: ReactNode
  testID?: string
}

const NOWHERE = -1

/** Pages side by side, in reading order, to be swiped. */
export function Pager({
  ref,
  initialPage = 0,
  onPageSelected,
  readsAll = false,
  dragProgress,
  dragState,
  children,
  testID,
}: Props) {
  const reading = useReading()
  const {rtl} = reading
  const window = useWindowDimensions()
  const [width, setWidth] = useState(window.width)
  const row = useRef<Animated.ScrollView>(null)
  const selected = useSharedValue(initialPage)
  // A browser that gets more pages before it stands at the first one tells of another.
  const target = useSharedValue(initialPage)
  const [front, setFront] = useState(initialPage)
  const contentWidth = useRef(0)
  const pages = Children.toArray(children)
  const last = pages.length - 1
  // Only to begin with: a phone goes there again whenever it changes.
  const [start] = useState({x: pageOffset(initialPage, last, width, rtl), y: 0})

  const scrollTo = (to: number, animated: boolean) =>
    row.current?.scrollTo({x: pageOffset(to, last, width, rtl), y: 0, animated})

  /** The page stays in front as others come and go. One that only grows must not take the finger's away. */
  const stay = (width: number) => {
    if (width === contentWidth.current) return
    if (!contentWidth.current) target.set(NOWHERE)
    contentWidth.current = width
    scrollTo(selected.get(), false)
  }
  const tell = (page: number) => {
    setFront(page)
    onPageSelected?.(page)
  }

  useImperativeHandle(ref, () => ({
    setPage(next, animated = true) {
      if (dragProgress.get() !== next) {
        target.set(next)
        dragState.set('settling')
        scrollTo(next, animated)
      }
      if (selected.get() === next) return
      selected.set(next)
      tell(next)
    },
  }))

  const onScroll = useAnimatedScrollHandler({
    onBeginDrag() {
      target.set(NOWHERE)
      dragState.set('dragging')
    },
    onScroll({contentOffset}) {
      const now = pageProgress(contentOffset.x, last, width, rtl)
      const stands = Number.isInteger(now)
      dragProgress.set(now)
      // The pages passed on the way to one that was asked for are not chosen.
      if (target.get() !== NOWHERE) {
        if (now !== target.get()) return
        target.set(NOWHERE)
      }
      // A browser does not tell when a drag begins.
      dragState.set(stands ? 'idle' : 'dragging')
      if (stands) scheduleOnRN(updateActiveVideoViewAsync)
      const nearest = Math.min(Math.max(Math.round(now), 0), last)
      if (selected.get() === nearest) return
      selected.set(nearest)
      scheduleOnRN(tell, nearest)
    },
  })

  return (
    <Animated.ScrollView
      {...SIDEWAYS_WITHIN}
      ref={row}
      testID={testID}
      horizontal
      pagingEnabled
      // Within other pages its swipes are its own, as long as there is something to turn.
      nestedScrollEnabled={last > 0}
      directionalLockEnabled
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      contentOffset={start}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width || width)}
      onContentSizeChange={stay}
      onTouchStart={() => target.set(NOWHERE)}
      onScroll={onScroll}
      style={a.flex_1}
      contentContainerStyle={[a.h_full, reading.row]}
    >
      {pages.map((content, index) => (
        <View
          key={index}
          collapsable={false}
          aria-hidden={!readsAll && index !== Math.min(front, last)}
          style={[a.h_full, {width}]}
        >
          {content}
        </View>
      ))}
    </Animated.ScrollView>
  )
}
