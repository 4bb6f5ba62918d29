import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {LIVE} from './look'
import {useSwing} from './motion'

const SIZE = 6

/** The beating dot of a live; faint while its host is away. */
export function LiveDot({away = false}: {away?: boolean}) {
  const swing = useSwing(true, {each: 700})
  const beat = useAnimatedStyle(() => ({opacity: 1 - 0.65 * swing.get()}))
  const backgroundColor = away ? LIVE.faint : LIVE.red
  return (
    <Animated.View
      style={[{width: SIZE, height: SIZE, borderRadius: SIZE / 2, backgroundColor}, beat]}
    />
  )
}
