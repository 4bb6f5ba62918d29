import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {atoms as a, useTheme} from '@/components/theme'
import type {ExchangeKind} from '@/state/assistant/rooms/rooms'
import {useA11y} from '@/state/device/a11y'

const CARDS = [56, 56]
const LINES = [14, 14, 14]
const PULSE_MS = 600

/** Stands for a reply until it comes: cards for what can be bought or booked, lines for the rest. */
export function PendingSkeleton({kind}: {kind: ExchangeKind}) {
  const {bg_contrast_100} = useTheme().atoms
  const {reduceMotionEnabled} = useA11y()
  const bars = kind === 'shop' || kind === 'book' ? CARDS : LINES
  const light = useSharedValue(0.4)
  useEffect(() => {
    light.set(
      reduceMotionEnabled ? 0.7 : withRepeat(withTiming(0.9, {duration: PULSE_MS}), -1, true),
    )
  }, [light, reduceMotionEnabled])
  const pulsing = useAnimatedStyle(() => ({opacity: light.get()}))
  return (
    <Animated.View aria-hidden style={[{gap: 8, paddingTop: 6}, pulsing]}>
      {bars.map((height, at) => (
        <View
          key={at}
          style={[
            bg_contrast_100,
            {height, borderRadius: height > 20 ? 12 : 6},
            // The last line of a paragraph is a short one.
            height < 20 && at === bars.length - 1 && {width: '62%'},
          ]}
        />
      ))}
    </Animated.View>
  )
}

interface GlyphProps {
  color: string
}

/** A clock. */
export const HistoryGlyph = ({color}: GlyphProps) => (
  <View aria-hidden style={[styles.ring, {borderColor: color}]}>
    <View style={[styles.upright, {backgroundColor: color}]} />
    <View style={[styles.level, {backgroundColor: color}]} />
  </View>
)

/** A microphone. */
export const MicGlyph = ({color}: GlyphProps) => (
  <View aria-hidden style={[a.align_center, {width: 20, height: 20}]}>
    <View style={[styles.body, {borderColor: color}]} />
    <View style={[styles.stand, {backgroundColor: color}]} />
  </View>
)

const styles = StyleSheet.create({
  ring: {width: 20, height: 20, borderRadius: 10, borderWidth: 1.7},
  upright: {position: 'absolute', left: 7.4, top: 2.8, width: 1.7, height: 6.4, borderRadius: 1},
  level: {position: 'absolute', left: 7.4, top: 7.5, width: 5.8, height: 1.7, borderRadius: 1},
  body: {width: 9, height: 14, borderRadius: 4.5, borderWidth: 1.7},
  stand: {width: 1.7, height: 4, marginTop: 1, borderRadius: 1},
})
