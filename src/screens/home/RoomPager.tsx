import {type ReactNode, useImperativeHandle, useRef, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {updateActiveVideoViewAsync} from '@/components/List/active-video'
import {pageOffset, pageProgress} from '@/components/Pager/geometry'
import {atoms as a} from '@/components/theme'
import {useIsBrowsing} from '@/state/search/search'

export interface RoomPagerHandle {
  show(page: number, animated?: boolean): void
}

interface Props {
  ref: React.Ref<RoomPagerHandle>
  pages: ReactNode[]
  page: number
  /** Follows the finger, in pages. */
  progress: SharedValue<number>
  onPage: (page: number) => void
  /** The pager leaves a page: what lies beside it is about to be seen. */
  onMove: () => void
  /** The page in front has pages of its own, and leads on beyond them by itself. */
  isHeld: boolean
}

const NOWHERE = -1
/** A phone on its side may leave its own bar out of the window's width: it is no turn. In points. */
const BAR = 64

/** Pages side by side, in reading order. */
export function RoomPager({ref, pages, page, progress, onPage, onMove, isHeld}: Props) {
  const reading = useReading()
  const isBrowsing = useIsBrowsing()
  const {rtl} = reading
  const window = useWindowDimensions()
  // In a wide window Home is a column.
  const [column, setColumn] = useState(window.width)
  const width = Math.min(column, window.width)
  const last = pages.length - 1
  // Only to begin with: a phone goes there again whenever it changes, also under a finger.
  const [start] = useState({x: pageOffset(page, last, width, rtl), y: 0})
  // It is held once it has come to rest: a swipe that brings the page in goes on to its end.
  const [resting, setResting] = useState(page)
  const row = useRef<Animated.ScrollView>(null)
  const at = useSharedValue(page)
  // The page that was asked for, until it is there.
  const aim = useSharedValue(NOWHERE)
  // How wide the pages were as it last went to its room.
  const settled = useSharedValue(width)
  const scrollTo = (target: number, animated: boolean) =>
    row.current?.scrollTo({x: pageOffset(target, last, width, rtl), y: 0, animated})
  const show = (target: number, animated = true) => {
    aim.set(at.get() === target ? NOWHERE : target)
    scrollTo(target, animated)
  }
  useImperativeHandle(ref, () => ({show}))
  // A room that was not pinned comes and goes as another is asked for.
  const stay = () => {
    const target = aim.get() === NOWHERE ? page : aim.get()
    settled.set(width)
    scrollTo(target, false)
    // From right to left it may stand where the one before stood: then nothing scrolls, and nobody
    // would hear of it. Under another screen Home stands nowhere.
    if (at.get() === progress.get()) progress.set(target)
    at.set(target)
    setResting(target)
  }

  const follow = useAnimatedScrollHandler(({contentOffset, layoutMeasurement}) => {
    const pageWidth = settled.get()
    // The screen was turned, and the pager has yet to find its room again: what scrolls then chooses none.
    if (Math.abs(layoutMeasurement.width - pageWidth) > BAR) return
    const before = progress.get()
    const now = pageProgress(contentOffset.x, last, pageWidth, rtl)
    progress.set(now)
    at.set(now)
    if (Number.isInteger(before) && !Number.isInteger(now)) scheduleOnRN(onMove)
    const nearest = Math.round(now)
    // Those on the way to the page that was asked for are not chosen.
    if (aim.get() !== NOWHERE && aim.get() !== nearest) return
    const hasArrived = aim.get() === now
    if (hasArrived) aim.set(NOWHERE)
    if (hasArrived || nearest !== Math.round(before)) scheduleOnRN(onPage, nearest)
    if (!Number.isInteger(now)) return
    scheduleOnRN(updateActiveVideoViewAsync)
    scheduleOnRN(setResting, now)
  })

  return (
    <Animated.ScrollView
      ref={row}
      // Under another screen it has no width in a browser, and would lose its page.
      onLayout={({nativeEvent}) => setColumn(nativeEvent.layout.width || column)}
      horizontal
      pagingEnabled
      keyboardShouldPersistTaps="handled"
      // Results have pages of their own, and a swipe past their last must not leave them.
      scrollEnabled={!isBrowsing && !(isHeld && resting === page)}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      contentOffset={start}
      onContentSizeChange={stay}
      onTouchStart={() => aim.set(NOWHERE)}
      onScroll={follow}
      style={a.flex_1}
      contentContainerStyle={[a.h_full, reading.row]}
    >
      {pages.map((content, index) => (
        <View key={index} aria-hidden={index !== page} style={[a.h_full, {width}]}>
          {content}
        </View>
      ))}
    </Animated.ScrollView>
  )
}
