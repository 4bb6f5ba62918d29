import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {atoms as a, transparentifyColor} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {nativeGlassViews} from './native'

const GLOW = [0, 0.55, 0.95].map(alpha => transparentifyColor(SPINE_PRIMARY, alpha)) as [
  string,
  string,
  string,
]
const HALF_BREATH = {duration: 2700, easing: Easing.inOut(Easing.sin)}

/**
 * The light that breathes along the foot of the spine's sidewalk row. The app has no such row by
 * now.
 */
export function CausticUnderline({isLight}: {isLight: boolean}) {
  const {reduceMotionEnabled} = useA11y()
  const breath = useSharedValue(0)
  useEffect(() => {
    if (reduceMotionEnabled) return
    breath.set(withRepeat(withTiming(1, HALF_BREATH), -1, true))
    return () => {
      cancelAnimation(breath)
      breath.set(0)
    }
  }, [breath, reduceMotionEnabled])
  const most = isLight ? 0.22 : 0.36
  const breathing = useAnimatedStyle(() => ({opacity: most * (0.72 + 0.28 * breath.get())}))
  return (
    <Animated.View
      style={[
        a.absolute,
        a.pointer_events_none,
        {left: 0, right: 0, bottom: 0, height: 14},
        breathing,
      ]}
    >
      <LinearGradient
        colors={GLOW}
        locations={[0, 0.55, 1]}
        start={{x: 0.5, y: 0}}
        end={{x: 0.5, y: 1}}
        style={a.flex_1}
      />
    </Animated.View>
  )
}

interface RowProps {
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The row itself, for phones with glass of their own. */
export function SidewalkGlassRow(props: RowProps) {
  const Container = nativeGlassViews()?.GlassContainer
  return Container ? <Container {...props} spacing={12} /> : <View {...props} />
}

interface GroundProps {
  overVideo?: boolean
  /** How much of the glass is there, 0 to 1. */
  weightSV: SharedValue<number>
  radius: number
  scheme: 'light' | 'dark'
}

/** The ground of the spine bar's pill while the platform's own glass is in use. */
export function SidewalkNativeGround({overVideo = false, weightSV, radius, scheme}: GroundProps) {
  const weight = useAnimatedStyle(() => ({opacity: weightSV.get()}))
  const views = nativeGlassViews()
  if (!views) return null
  return (
    <Animated.View style={[a.absolute, a.inset_0, a.pointer_events_none, weight]}>
      <views.GlassView
        glassEffectStyle={overVideo ? 'clear' : 'regular'}
        colorScheme={scheme}
        style={[a.flex_1, {borderRadius: radius}]}
      />
    </Animated.View>
  )
}
