/*
 * Draws one equally wide, pressable tab for each sign and a short line at the bottom that follows
 * the swipe between pages. The measured width of the row and `dragProgress` meet in an animated
 * style, so the line moves without a new render. `selectedPage` decides which sign is active and
 * whether a press selects a page or counts as pressing the open one.
 */
import type {ComponentType} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {atoms as a, useTheme} from '@/components/theme'
import {MIN_INDICATOR, PADDING} from './geometry'
import type {Props as TabBarProps} from './TabBar'

export type Signs = readonly ComponentType<{active?: boolean}>[]

interface Props
  extends Pick<
    TabBarProps,
    'items' | 'selectedPage' | 'onSelect' | 'onPressSelected' | 'dragProgress' | 'testID'
  > {
  /** One for each title, which is then only read out. */
  signs: Signs
}

/** A bar of tabs with signs for titles. They share its width: it never has to be scrolled, as a `TabBar` has. */
export function SignBar({
  items,
  signs,
  selectedPage,
  onSelect,
  onPressSelected,
  dragProgress,
  testID,
}: Props) {
  const {atoms} = useTheme()
  const {row, sign, atStart} = useReading()
  // Zero until the first layout, which keeps the line at its start until then.
  const width = useSharedValue(0)
  const count = signs.length
  // In a row 400 wide with four signs, a progress of 1.5 moves the line by 1.5 * 400 / 4 = 150.
  // The clamp keeps it under the first or last sign when the progress runs past either end.
  const line = useAnimatedStyle(() => {
    const at = Math.min(Math.max(dragProgress.get(), 0), count - 1)
    return {transform: [{translateX: (sign * at * width.get()) / count}]}
  })
  return (
    <View style={[atoms.bg, styles.bar, atoms.border_contrast_low]}>
      <View
        testID={testID}
        role="tablist"
        onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
        style={row}
      >
        {signs.map((Sign, index) => {
          const selected = index === selectedPage
          return (
            <Pressable
              key={index}
              role="tab"
              aria-selected={selected}
              accessibilityLabel={items[index]}
              disabled={!onSelect}
              onPress={() => (selected ? onPressSelected?.() : onSelect?.(index))}
              style={styles.tab}
            >
              <Sign active={selected} />
            </Pressable>
          )
        })}
        <Animated.View style={[styles.place, atStart(0), {width: `${100 / count}%`}, line]}>
          <View style={[styles.line, {backgroundColor: atoms.text.color}]} />
        </Animated.View>
      </View>
    </View>
  )
}

/**
 * `place` is as wide as a whole tab and lies over it, so it must let touches through to the sign
 * below.
 */
const styles = StyleSheet.create({
  bar: {borderBottomWidth: StyleSheet.hairlineWidth, paddingHorizontal: PADDING / 2},
  tab: {...a.flex_1, ...a.align_center, ...a.justify_center, minHeight: MIN_TAP},
  place: {
    ...a.pointer_events_none,
    ...a.align_center,
    position: 'absolute',
    bottom: 0,
    paddingHorizontal: PADDING / 2,
  },
  line: {width: '100%', maxWidth: MIN_INDICATOR, height: 2.5},
})
