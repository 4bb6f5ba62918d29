import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {spinePillSurface} from '@/components/kit/tokens'
import {useIsDark, useTheme} from '@/components/theme'
import {useShellLayout} from '@/state/shell/bar-metrics/shell-layout'

const GAP = 8
const SINK = 56

interface Props {
  isShown: boolean
  children?: ReactNode
  testID?: string
}

/** Stands over the app's bar for as long as something is picked, and sinks behind it then. */
export function ActionDock({isShown, children, testID}: Props) {
  const {atoms} = useTheme()
  const isDark = useIsDark()
  const {footerHeight, cartStripHeight} = useShellLayout()
  const sunk = useSharedValue(1)
  useEffect(() => sunk.set(withTiming(isShown ? 0 : 1, {duration: 200})), [isShown, sunk])
  const place = useAnimatedStyle(() => ({bottom: footerHeight.get() + cartStripHeight.get() + GAP}))
  const sinking = useAnimatedStyle(() => ({
    opacity: 1 - sunk.get(),
    transform: [{translateY: SINK * sunk.get()}],
  }))
  return (
    <Animated.View
      testID={testID}
      aria-hidden={!isShown}
      importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
      style={[styles.place, {pointerEvents: isShown ? 'auto' : 'none'}, place, sinking]}
    >
      <View
        style={[spinePillSurface(!isDark), styles.dock, isDark ? atoms.bg_contrast_25 : atoms.bg]}
      >
        {children}
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0},
  dock: {paddingHorizontal: 16, paddingTop: 14, paddingBottom: 12, gap: 8},
})
