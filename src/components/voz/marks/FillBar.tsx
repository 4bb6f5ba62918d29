/*
 * Draws a thin bar that shrinks steadily to nothing as a table's time runs out. The time left
 * gives the starting width, and one linear animation then takes it to zero without rendering
 * again.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {readingOf} from '@/components/kit/reading'
import {OPEN_FILL_MARGIN_MS} from '@/lib/voz/table/open-tables'

/** The bar is whole when so much time is left. */
const WHOLE_MS = 30_000

/**
 * The share is held between 0 and 1. At a width of 200, 15 seconds left give 100, 45 seconds give
 * the full 200, and a time already past gives 0.
 */
export const fillWidth = (width: number, left: number) =>
  width * Math.min(1, Math.max(0, left) / WHOLE_MS)

interface Props {
  /** Of the table. */
  code: string
  /** When the house takes its free seats. */
  until: number
  width: number
  color: string
  rtl: boolean
  inset?: number
  testID?: string
}

/** Runs out as the table leaves the list. */
export function FillBar({code, until, width, color, rtl, inset = 10, testID}: Props) {
  const shown = useSharedValue(0)
  // The bar is empty a margin before the house takes the seats, not at that very moment.
  const end = until - OPEN_FILL_MARGIN_MS
  useEffect(() => {
    // Reckoned from this phone's clock; an end already past gives 0, and then no animation starts.
    const duration = Math.max(0, end - Date.now())
    shown.set(fillWidth(width, duration))
    if (duration) shown.set(withTiming(0, {duration, easing: Easing.linear}))
    // Stops the running animation before a new end or width starts another, and when the bar goes.
    return () => cancelAnimation(shown)
  }, [end, width, shown])
  const style = useAnimatedStyle(() => ({width: shown.get()}))
  return (
    <Animated.View
      aria-hidden
      testID={testID ?? `sigOpenTableFill-${code}`}
      style={[styles.bar, readingOf(rtl).atStart(inset), {backgroundColor: color}, style]}
    />
  )
}

const styles = StyleSheet.create({
  bar: {position: 'absolute', bottom: 3, height: 3, borderRadius: 1.5, pointerEvents: 'none'},
})
