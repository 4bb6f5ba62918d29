import {type ComponentRef, type ComponentType, useRef} from 'react'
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
  /** One for each title, in its place: the titles are then only read out. */
  signs?: readonly ComponentType<{active?: boolean}>[]
  selectedPage: number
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
  signs,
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
            const Sign = signs?.[index]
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
                style={[
                  reading.row,
                  a.align_center,
                  a.gap_xs,
                  styles.item,
                  Sign && [a.flex_1, a.justify_center],
                ]}
              >
                {Icon && <Icon size="sm" fill={ink.color} />}
                <View onLayout={({nativeEvent: {layout}}) => note.title(index, layout.width)}>
                  {Sign ? (
                    <Sign active={selected} />
                  ) : (
                    <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, ink]}>
                      {title}
                    </Text>
                  )}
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

/** All that the bar does by itself runs on the UI thread. */
function useBar(count: number, selectedPage: number, rtl: boolean, drag: PagerDrag) {
  const {dragProgress, dragState} = drag
  const scroll = useAnimatedRef<ComponentRef<typeof ScrollView>>()
  const frames = useRef<Frame[]>([])
  const titles = useRef<number[]>([])
  const layouts = useSharedValue<(Frame | undefined)[]>([])
  const textLayouts = useSharedValue<(number | undefined)[]>([])
  const containerSize = useSharedValue(0)
  const contentSize = useSharedValue(0)
  const scrollX = useSharedValue(0)
  const sync = useSharedValue<Sync>('synced')

  const bar = (): Bar => {
    'worklet'
    return {
      count,
      layouts: layouts.get(),
      containerSize: containerSize.get(),
      contentSize: contentSize.get(),
      rtl,
    }
  }
  const scrollToProgress = (progress: number, animated: boolean) => {
    'worklet'
    const now = bar()
    const x = scrollOffset(progressToOffset(progress, now), now)
    if (Math.abs(x - scrollX.get()) >= 1) scrollTo(scroll, x, 0, animated)
  }

  // While pages move, the bar goes along.
  useAnimatedReaction(
    () => dragProgress.get(),
    progress => {
      if (dragState.get() !== 'idle' && sync.get() === 'synced') scrollToProgress(progress, false)
    },
  )

  // Once they stand still, the chosen title is to be seen.
  useAnimatedReaction(
    () => {
      const measured = containerSize.get() > 0 && contentSize.get() > 0
      return measured && dragState.get() === 'idle' ? layouts.get()[selectedPage] : undefined
    },
    (tab, before) => {
      if (!tab) return
      const now = bar()
      if (sync.get() === 'moved' && isInView(tab, scrollX.get(), now)) {
        sync.set('needs-sync')
        return
      }
      scrollToProgress(selectedPage, !!before)
      sync.set('synced')
    },
    [selectedPage, count, rtl],
  )

  const indicator = useAnimatedStyle(() => {
    const measured = {count, layouts: layouts.get(), contentSize: contentSize.get()}
    const at = indicatorAt(dragProgress.get(), measured, textLayouts.get())
    if (!at) return {opacity: 0}
    return {opacity: 1, transform: [{translateX: at.center}, {scaleX: at.scale}]}
  })

  return {
    scroll,
    indicator,
    onScroll: useAnimatedScrollHandler(({contentOffset}) => scrollX.set(contentOffset.x)),
    onTouched: () => sync.set('moved'),
    note: {
      container: (width: number) => containerSize.set(width),
      content: (width: number) => contentSize.set(width),
      item(index: number, {x, width}: Frame) {
        frames.current[index] = {x, width}
        layouts.set([...frames.current])
      },
      title(index: number, width: number) {
        titles.current[index] = width
        textLayouts.set([...titles.current])
      },
    },
  }
}
