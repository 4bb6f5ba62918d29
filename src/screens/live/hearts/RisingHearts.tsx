import {useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useStore} from '@/base/store'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {useA11y} from '@/state/device/a11y'
import {type Heart, type Hearts, RISE_MS} from '@/state/live/hearts'
import {HeartGlyph} from './HeartGlyph'

const WIDTH = 92
const HEIGHT = 320
const COLOURS = [LIVE.red, '#FF5C7A', '#FF7AA2', LIVE.red, LIVE.gold, '#B48CFF']

/** The hearts over the foot, at the end side. */
export function RisingHearts({hearts}: {hearts: Hearts}) {
  const rising = useStore(hearts.rising)
  return (
    <View testID="liveHearts" style={styles.layer}>
      {rising.map(heart => (
        <Rising key={heart.id} heart={heart} onGone={() => hearts.drop(heart.id)} />
      ))}
    </View>
  )
}

/** Each takes a way of its own, told by its number alone. */
const wayOf = (id: number) => {
  const part = (times: number) => (id * times) % 1
  return {
    side: (part(0.618) - 0.5) * 44,
    sway: 8 + part(0.377) * 14,
    turn: (part(0.731) - 0.5) * 40,
    size: 0.9 + part(0.519) * 0.5,
    height: HEIGHT * (0.72 + part(0.287) * 0.28),
  }
}

function Rising({heart: {id, emoji}, onGone}: {heart: Heart; onGone: () => void}) {
  const {reduceMotionEnabled: isCalm} = useA11y()
  const way = useSharedValue(0)
  const gone = useEffectEvent(onGone)
  useEffect(() => {
    way.set(withTiming(1, {duration: RISE_MS, easing: Easing.out(Easing.quad)}))
    const timer = setTimeout(() => gone(), RISE_MS)
    return () => clearTimeout(timer)
  }, [way])
  const {side, sway, turn, size, height} = wayOf(id)
  const moving = useAnimatedStyle(() => {
    const at = way.get()
    const opacity = interpolate(at, [0, 0.08, 0.65, 1], [0, 1, 1, 0])
    if (isCalm) return {opacity, transform: [{translateX: side}]}
    const grown = interpolate(at, [0, 0.1, 0.18, 1], [0.3, 1.25, 1, 1.1]) * size
    return {
      opacity,
      transform: [
        {translateX: side * Math.min(1, at * 3) + sway * Math.sin(at * 9 + id)},
        {translateY: -height * at},
        {rotate: `${turn * at}deg`},
        {scale: grown},
      ],
    }
  })
  return (
    <Animated.View style={[styles.heart, moving]}>
      {emoji ? (
        <Text allowFontScaling={false} emoji style={styles.emoji}>
          {emoji}
        </Text>
      ) : (
        <HeartGlyph style={{color: COLOURS[id % COLOURS.length]}} />
      )}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  layer: {width: WIDTH, height: HEIGHT, pointerEvents: 'none'},
  heart: {position: 'absolute', bottom: 0, left: WIDTH / 2 - 14, width: 28, alignItems: 'center'},
  emoji: {fontSize: 24, lineHeight: 30},
})
