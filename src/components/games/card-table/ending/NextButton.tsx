import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'
import {useButtonSize} from '../drawn-scale'

const AUTO_MS = 8000

interface Props {
  label: string
  hint: string
  /** Presses itself after a while. */
  auto: boolean
  /** The same function for as long as it means the same: another one begins the wait anew. */
  onPress: () => void
}

export function NextButton({label, hint, auto, onPress}: Props) {
  const {atStart} = useReading()
  const size = useButtonSize(HEIGHT, FONT.strong)
  const fill = useSharedValue(0)
  useEffect(() => {
    if (!auto) return
    fill.set(withTiming(1, {duration: AUTO_MS, easing: Easing.linear}))
    const timer = setTimeout(onPress, AUTO_MS)
    return () => {
      clearTimeout(timer)
      cancelAnimation(fill)
    }
  }, [auto, onPress, fill])
  const width = useAnimatedStyle(() => ({width: `${100 * fill.get()}%`}))
  return (
    <Press
      testID="tableNext"
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={[styles.button, size.button]}
    >
      {auto && <Animated.View style={[styles.fill, atStart(0), width]} />}
      <Text style={[styles.word, size.word]}>{label}</Text>
    </Press>
  )
}

const HEIGHT = 50

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.gold,
  },
  fill: {position: 'absolute', top: 0, bottom: 0, backgroundColor: T.goldBright},
  word: {color: T.ink, fontWeight: '800'},
})
