/*
 * Draws a status text whose opacity swings for as long as `working` is true and settles at full
 * strength afterwards.
 */
import {useEffect} from 'react'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const BREATH = {duration: 700}

/** Tells what goes on. It breathes for as long as that takes. */
export function WorkingLine({text, working}: {text: string; working: boolean}) {
  const {text_contrast_medium} = useTheme().atoms
  const opacity = useSharedValue(1)
  useEffect(() => {
    // -1 repeats without end and `true` runs every second pass backwards: 1 to 0.45 and back takes
    // 1400 ms, without a jump.
    if (working) opacity.set(withRepeat(withTiming(0.45, BREATH), -1, true))
    else opacity.set(withTiming(1, {duration: 200}))
    // An endless animation has to be stopped by hand, on unmount too. It halts wherever it is, and
    // the 200 ms fade goes on from there.
    return () => cancelAnimation(opacity)
  }, [working, opacity])
  const breathing = useAnimatedStyle(() => ({opacity: opacity.get()}))
  if (!text) return null
  return (
    <Animated.View style={breathing}>
      <Text
        accessibilityLiveRegion="polite"
        style={[a.text_md, a.leading_snug, text_contrast_medium]}
      >
        {text}
      </Text>
    </Animated.View>
  )
}
