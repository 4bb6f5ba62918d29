/*
 * Lets one emoji float up from the foot of its container while it fades. One shared value running
 * from 0 to 1 drives opacity, height and size. With reduced motion the emoji stays in place and
 * only fades.
 */
import {useEffect, useState} from 'react'
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {useA11y} from '@/state/device/a11y'

/**
 * After this time the emoji is invisible but still mounted: taking it out is up to whoever drew
 * it.
 */
export const FLOAT_MS = 2500
const RISE = 180
const FROM_FOOT = 80
/**
 * Chance moves it by up to 30 either way, from -10 to 50; the floor of 4 lifts the lowest ones.
 */
const FROM_EDGE = 20

/** An emoji that somebody in the room sent. It rises and fades. */
export function FloatingReaction({emoji, id}: {emoji: string; id: number}) {
  const {reduceMotionEnabled: isCalm} = useA11y()
  const {atEnd} = useReading()
  // None is cut off by the edge.
  const [aside] = useState(() => Math.max(4, FROM_EDGE + Math.random() * 60 - 30))
  // At 0.7 the emoji has risen 126 of its 180 points and is still 0.8 opaque; the rest of the fade
  // falls into the last stretch.
  const way = useSharedValue(0)
  useEffect(() => {
    way.set(withTiming(1, {duration: FLOAT_MS, easing: Easing.out(Easing.ease)}))
  }, [way])
  const moving = useAnimatedStyle(() => ({
    opacity: interpolate(way.get(), [0, 0.7, 1], [1, 0.8, 0]),
    transform: isCalm
      ? []
      : [
          {translateY: -RISE * way.get()},
          {scale: interpolate(way.get(), [0, 0.2, 1], [0.5, 1.2, 0.8])},
        ],
  }))
  return (
    <Animated.View
      testID={`spaceReaction-${id}`}
      style={[
        {position: 'absolute', bottom: FROM_FOOT, pointerEvents: 'none'},
        atEnd(aside),
        moving,
      ]}
    >
      <Text allowFontScaling={false} emoji style={{fontSize: 28, lineHeight: 36}}>
        {emoji}
      </Text>
    </Animated.View>
  )
}
