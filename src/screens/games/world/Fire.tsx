import {Image} from 'expo-image'
import {type ReactNode, useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'
import {Light} from './Light'
import {world} from './pictures'

const BREATH_MS = 900

interface Props {
  /** Its middle, in the picture around it. */
  x: number
  y: number
  /** Points for each unit of the ground. */
  scale: number
  isActive: boolean
  /** What lies between its light and its flames. */
  children: ReactNode
}

/** The fire of the camp. It burns while somebody looks. */
export function Fire({x, y, scale, isActive, children}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const breath = useSharedValue(0.5)
  useEffect(() => {
    if (!isActive || reduceMotionEnabled) return
    const timing = {duration: BREATH_MS, easing: Easing.inOut(Easing.sin)}
    breath.set(withRepeat(withTiming(1, timing), -1, true))
    return () => cancelAnimation(breath)
  }, [breath, isActive, reduceMotionEnabled])
  const lit = useAnimatedStyle(() => ({opacity: 0.82 + 0.18 * breath.get()}))
  const burning = useAnimatedStyle(() => ({
    transform: [{scaleY: 0.92 + 0.14 * breath.get()}, {skewX: `${(breath.get() - 0.5) * 5}deg`}],
  }))
  const width = 3.8 * scale
  const height = 4.94 * scale
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, styles.still, lit]}>
        <Light x={x} y={y} wide={40 * scale} />
      </Animated.View>
      {children}
      <Animated.View
        style={[
          styles.flames,
          {left: x - width / 2, top: y - height + 0.7 * scale, width, height},
          burning,
        ]}
      >
        <Image source={world.flames} style={StyleSheet.absoluteFill} />
      </Animated.View>
    </>
  )
}

const styles = StyleSheet.create({
  still: {pointerEvents: 'none'},
  flames: {position: 'absolute', transformOrigin: 'bottom', pointerEvents: 'none'},
})
