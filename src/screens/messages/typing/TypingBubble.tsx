import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {useChatBubbleColors} from '../message/look'

const DELAYS = [0, 150, 300]

function AnimatedDot({delay}: {delay: number}) {
  const {palette} = useTheme()
  const y = useSharedValue(0)
  useEffect(() => {
    const up = withTiming(-4, {duration: 300, easing: Easing.out(Easing.quad)})
    const down = withTiming(0, {duration: 300, easing: Easing.in(Easing.quad)})
    y.set(withDelay(delay, withRepeat(withSequence(up, down), -1)))
  }, [delay, y])
  const style = useAnimatedStyle(() => ({transform: [{translateY: y.get()}]}))
  return (
    <Animated.View
      style={[{width: 6, height: 6, borderRadius: 3, backgroundColor: palette.primary_500}, style]}
    />
  )
}

export const TypingDots = () => (
  <View style={[a.flex_row, a.align_center, a.justify_center, a.gap_xs, {height: 20}]}>
    {DELAYS.map(delay => (
      <AnimatedDot key={delay} delay={delay} />
    ))}
  </View>
)

/** Somebody is about to say something. */
export function TypingBubble() {
  const {t} = useLingui()
  const colors = useChatBubbleColors()
  const reading = useReading()
  return (
    <View
      accessible
      accessibilityLabel={t`Typing`}
      testID="typingBubble"
      style={[
        a.justify_center,
        a.px_lg,
        reading.selfStart,
        {borderRadius: 22, minHeight: 44, backgroundColor: colors.otherBubbleBg},
      ]}
    >
      <TypingDots />
    </View>
  )
}
