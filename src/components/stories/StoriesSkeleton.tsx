import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {pulseOpacity, usePulse} from '@/components/placeholders/pulse'
import {atoms as a, useTheme} from '@/components/theme'
import {LIST_PAD} from '@/state/stories/stories-flight/tray-metrics'
import {useTrayStyles} from './tray-styles'

const MOST = 6
const BAR = 9

/** Where faces will be, beside one's own. */
export function StoriesSkeleton() {
  const {atoms} = useTheme()
  const {width} = useWindowDimensions()
  const {m, styles} = useTrayStyles()
  const pulse = usePulse(true)
  const beat = useAnimatedStyle(() => ({opacity: pulseOpacity(pulse.get())}))
  const count = Math.min(MOST, Math.ceil((width - LIST_PAD) / m.slot)) - 1
  const name = {width: m.ring * 0.74, marginTop: m.suggestGap + (m.labelLine - BAR) / 2}
  return (
    <Animated.View style={[a.flex_row, beat]}>
      {Array.from({length: count}, (_, index) => (
        <View key={index} style={styles.item}>
          <View style={[atoms.bg_contrast_50, a.rounded_full, styles.ring]} />
          <View style={[atoms.bg_contrast_50, a.self_center, own.bar, name]} />
        </View>
      ))}
    </Animated.View>
  )
}

const own = StyleSheet.create({bar: {height: BAR, borderRadius: BAR / 2}})
