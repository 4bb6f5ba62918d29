import {type ReactNode, useEffect} from 'react'
import {type DimensionValue, type StyleProp, View, type ViewStyle} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

const FAINTEST = 0.6
const HALF_MS = 800

interface Props {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** What it holds pulses gently. */
export function ShimmerBox({children, style}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const opacity = useSharedValue(reduceMotionEnabled ? 1 : FAINTEST)
  useEffect(() => {
    if (reduceMotionEnabled) {
      opacity.set(1)
      return
    }
    const half = {duration: HALF_MS, easing: Easing.inOut(Easing.ease)}
    opacity.set(FAINTEST)
    opacity.set(withRepeat(withTiming(1, half), -1, true))
    return () => cancelAnimation(opacity)
  }, [opacity, reduceMotionEnabled])
  const pulse = useAnimatedStyle(() => ({opacity: opacity.get()}))
  return <Animated.View style={[pulse, style]}>{children}</Animated.View>
}

interface BlockProps {
  w: DimensionValue
  h: DimensionValue
  /** Of its corners. */
  r?: number
  style?: StyleProp<ViewStyle>
}

/** Stands still by itself. */
export function SkeletonBlock({w, h, r = 8, style}: BlockProps) {
  const {atoms} = useTheme()
  return <View style={[{width: w, height: h, borderRadius: r}, atoms.bg_contrast_50, style]} />
}
