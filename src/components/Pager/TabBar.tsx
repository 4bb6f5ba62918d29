/*
 * Draws a row of titles that scrolls sideways, with a line that stretches and moves between them
 * as the pages are swiped. Each piece reports its size on layout; the sizes are gathered and sent
 * to the UI thread, where the functions of `geometry` turn them and the drag progress into a
 * scroll offset and a place for the line. One reaction moves the bar along with the pages, another
 * brings the selected tab into place once they are idle. Both share a sync state that keeps them
 * from pulling the bar away from a user who has just moved it.
 */
import {type ComponentRef, useState} from 'react'
import {Pressable, type ScrollView, StyleSheet, View} from 'react-native'
import Animated, {
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  type Bar,
  type Frame,
  indicatorAt,
  isInView,
  PADDING,
  progressToOffset,
  scrollOffset,
} from './geometry'
import type {PagerDrag} from './Pager'

export interface Props extends PagerDrag {
  items: readonly string[]
  /** One for each title, before it. */
  icons?: readonly IconComponent[]
  selectedPage: number
  /**
   * Without it the tabs are disabled, the selected one included.
   */
  onSelect?: (page: number) => void
  /** The tab that is open already was pressed. */
  onPressSelected?: () => void
  /** Without a ground of its own. */
  transparent?: boolean
  testID?: string
}

const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingHorizontal: PADDING / 2},
  item: {minHeight: MIN_TAP, paddingHorizontal: 10},
  indicator: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 2.5},
  line: {borderBottomWidth: StyleSheet.hairlineWidth},
})

/** The titles of pages that are swiped. A line under them follows the finger from one to the next. */
export function TabBar({
  items,
  icons,
  selectedPage,
  onSelect,
  onPressSelected,
  dragProgress,
  dragState,
  transparent,
  testID,
}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  const {rtl} = reading
  const {scroll, onScroll, onTouched, note, indicator} = useBar(items.length, selectedPage, rtl, {
    dragProgress,
    dragState,
  })
  return (
    <View style={!transparent && [atoms.bg, styles.line, atoms.border_contrast_low]}>
      <Animated.ScrollView
        ref={scroll}
        testID={testID}
        horizontal
        role="tablist"
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onTouchMove={onTouched}
        onLayout={({nativeEvent}) => note.container(nativeEvent.layout.width)}
        contentContainerStyle={styles.content}
      >
        <View
          onLayout={({nativeEvent}) => note.content(nativeEvent.layout.width)}
          style={[a.flex_grow, reading.row]}
        >
          {items.map((title, index) => {
            const selected = index === selectedPage
            const Icon = icons?.[index]
            const ink = selected ? atoms.text : atoms.text_contrast_medium
            return (
              <Pressable
                key={index}
                role="tab"
                aria-selected={selected}
                accessibilityLabel={title}
                disabled={!onSelect}
                onPress={() => (selected ? onPressSelected?.() : onSelect?.(index))}
                onLayout={({nativeEvent: {layout}}) => note.item(index, layout)}
                style={[reading.row, a.align_center, a.gap_xs, styles.item]}
              >
                {Icon && <Icon size="sm" fill={ink.color} />}
                <View onLayout={({nativeEvent: {layout}}) => note.title(index, layout.width)}>
                  <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, ink]}>
                    {title}
                  </Text>
                </View>
              </Pressable>
            )
          })}
          <Animated.View
            style={[
              a.pointer_events_none,
              styles.indicator,
              {backgroundColor: atoms.text.color},
              indicator,
            ]}
          />
        </View>
      </Animated.ScrollView>
    </View>
  )
}

/** "moved": the user has scrolled the bar away from the selection. */
type Sync = 'synced' | 'needs-sync' | 'moved'

/**
 * Layouts and titles are indexed by tab and may have gaps, since the pieces report in no fixed
 * order.
 */
interface Measures extends Pick<Bar, 'layouts' | 'containerSize' | 'contentSize'> {
  titles: readonly (number | undefined)[]
}

const UNMEASURED: Measures = {layouts: [], titles: [], containerSize: 0, contentSize: 0}

/** The bar's pieces tell of their sizes one after the other. All go over to the UI thread together. */
function useMeasures() {
  const measures = useSharedValue(UNMEASURED)
  // Made once by the state initializer, so `noted` and `isTold` outlive renders and each new piece
  // builds on those noted before.
  const [note] = useState(() => {
    let noted = UNMEASURED
    let isTold = true
    const tell = () => {
      isTold = true
      measures.set(noted)
    }
    return (piece: (before: Measures) => Partial<Measures>) => {
      noted = {...noted, ...piece(noted)}
      // Only the first piece after a send queues the next one: ten layouts reported in the same
      // task cause one `measures.set`. The flag has to be tested before it is cleared, or nothing
      // would ever be queued.
      if (isTold) queueMicrotask(tell)
      isTold = false
    }
  })
  return {measures, note}
}

/**
 * Copies instead of changing the array in place, as `UNMEASURED` is shared by all bars. Setting
 * index 2 of an empty list gives a list of length 3 with two gaps.
 */
const withPiece = <Piece,>(pieces: readonly Piece[], index: number, piece: Piece) =>
  Object.assign([...pieces], {[index]: piece})

/** All that the bar does by itself runs on the UI thread. */
function useBar(count: number, selectedPage: number, rtl: boolean, drag: PagerDrag) {
  const {dragProgress, dragState} = drag
  const scroll = useAnimatedRef<ComponentRef<typeof ScrollView>>()
  const {measures, note} = useMeasures()
  const scrollX = useSharedValue(0)
  // A touch that moves on the bar sets "moved". The next settling run turns this into "needs-sync"
  // if the selected tab can be seen, and otherwise scrolls and sets "synced"; a run that finds
  // "needs-sync" scrolls as well.
  const sync = useSharedValue<Sync>('synced')

  const bar = (): Bar => {
    'worklet'
    return {count, rtl, ...measures.get()}
  }
  const scrollToProgress = (progress: number, animated: boolean) => {
    'worklet'
    const now = bar()
    const x = scrollOffset(progressToOffset(progress, now), now)
    // Differences below one pixel are skipped, so rounding in the reported offset doesn't start
    // another scroll.
    if (Math.abs(x - scrollX.get()) >= 1) scrollTo(scroll, x, 0, animated)
  }

  // While pages move, the bar goes along.
  useAnimatedReaction(
    () => dragProgress.get(),
    progress => {
      // Follows without animation, as the progress itself already changes bit by bit during a
      // swipe.
      if (dragState.get() !== 'idle' && sync.get() === 'synced') scrollToProgress(progress, false)
    },
  )

  // Once they stand still, the chosen title is to be seen.
  useAnimatedReaction(
    () => {
      // Gives undefined while sizes are lacking or pages move, so the reaction below has a tab to
      // work with only when the bar can be placed for good.
      const {containerSize, contentSize, layouts} = measures.get()
      const measured = containerSize > 0 && contentSize > 0
      return measured && dragState.get() === 'idle' ? layouts[selectedPage] : undefined
    },
    (tab, before) => {
      if (!tab) return
      const now = bar()
      // The user's own scroll position is respected once, as long as it shows the tab. With tab 1
      // of the bar in `geometry.test.ts`, an offset of 60 is kept, but one of 80 is corrected.
      if (sync.get() === 'moved' && isInView(tab, scrollX.get(), now)) {
        sync.set('needs-sync')
        return
      }
      // Animated only if the run before had a tab too. The first placement, and one right after a
      // swipe, jumps.
      scrollToProgress(selectedPage, !!before)
      sync.set('synced')
    },
    [selectedPage, count, rtl],
  )

  // The line is laid out as wide as the content and shrunk around its centre: in a content of 400,
  // a line of 70 has a scale of 0.175. The translation comes first in the list so that the scale
  // doesn't shrink it. Until the tabs and titles it stands between are measured, it stays hidden.
  const indicator = useAnimatedStyle(() => {
    const at = indicatorAt(dragProgress.get(), bar(), measures.get().titles)
    if (!at) return {opacity: 0}
    return {opacity: 1, transform: [{translateX: at.center}, {scaleX: at.scale}]}
  })

  return {
    scroll,
    indicator,
    onScroll: useAnimatedScrollHandler(({contentOffset}) => scrollX.set(contentOffset.x)),
    // Hangs on touches and not on `onScroll`, which also fires for the scrolls that this hook
    // starts itself.
    onTouched: () => sync.set('moved'),
    note: {
      container: (containerSize: number) => note(() => ({containerSize})),
      content: (contentSize: number) => note(() => ({contentSize})),
      item: (index: number, {x, width}: Frame) =>
        note(({layouts}) => ({layouts: withPiece(layouts, index, {x, width})})),
      title: (index: number, width: number) =>
        note(({titles}) => ({titles: withPiece(titles, index, width)})),
    },
  }
}
