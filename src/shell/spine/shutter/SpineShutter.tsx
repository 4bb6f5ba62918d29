import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {BarRest} from '@/state/shell/spine/bar-rest'
import {type CameraSeat, cameraSeat} from '@/state/shell/spine/camera-seat'

/** The flight ends a moment before the bar takes over. */
export const GOING_HOME_MS = 320
const FLIGHT = {duration: 280, easing: Easing.bezier(0.2, 0.9, 0.24, 1)}
const HOLD_MS = 260
const RED = '#FF3B30'
/** A finger that slides off while it films goes on filming. */
const HELD = {top: 2000, right: 2000, bottom: 2000, left: 2000}

interface Props {
  camera: CameraSeat
  rest: BarRest
  screenWidth: number
  goingHome: boolean
}

/** The bar draws itself together into the camera's shutter, and spreads out again when it goes home. */
export function SpineShutter({camera, rest, screenWidth, goingHome}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {reduceMotionEnabled} = useA11y()
  const {shutter, recording, busy, mode} = camera
  const x = shutter?.x ?? screenWidth / 2
  const y = shutter?.y ?? rest.y
  const size = shutter?.size ?? rest.height
  const out = useSharedValue(0)
  useEffect(() => {
    const to = goingHome ? 0 : 1
    out.set(reduceMotionEnabled ? to : withTiming(to, FLIGHT))
  }, [out, goingHome, reduceMotionEnabled])
  const red = useSharedValue(0)
  useEffect(() => red.set(withTiming(recording ? 1 : 0, {duration: 160})), [red, recording])
  // A shot that is looked at has the place to itself.
  const shown = useSharedValue(busy ? 0 : 1)
  useEffect(() => shown.set(withTiming(busy ? 0 : 1, {duration: 120})), [shown, busy])

  const ring = useAnimatedStyle(() => {
    const between = (from: number, to: number) => interpolate(out.get(), [0, 1], [from, to])
    const height = between(rest.height, size)
    return {
      left: between(rest.x, x),
      top: between(rest.y, y),
      width: between(rest.width, size),
      height,
      borderRadius: height / 2,
      borderWidth: between(0, 4),
      padding: between(0, 4),
      opacity: shown.get(),
    }
  })
  const pressed = useSharedValue(0)
  const disc = useAnimatedStyle(() => ({
    borderRadius: interpolate(red.get(), [0, 1], [size / 2, 10]),
    transform: [{scale: interpolate(red.get(), [0, 1], [1, 0.5]) * (1 - 0.1 * pressed.get())}],
  }))

  // The camera's callbacks change without a redraw: each is asked for when it is used.
  const holds = useRef(false)
  const press = () => {
    if (holds.current) return
    haptic('Medium')
    // Nobody could end a video that the timer began.
    if (recording) cameraSeat().shootEnd()
    else if (mode === 'live') cameraSeat().goLive()
    else cameraSeat().shoot()
  }
  const isOff = goingHome || busy
  return (
    // In a browser an animated view takes this as a property alone.
    <Animated.View
      aria-hidden={isOff}
      pointerEvents={isOff ? 'none' : 'auto'}
      style={[styles.ring, ring]}
    >
      <Pressable
        testID="spineShutter"
        accessibilityRole="button"
        accessibilityLabel={
          recording
            ? t`Stop the video`
            : mode === 'live'
              ? t({message: 'Go live', context: 'command'})
              : t`Take a photo`
        }
        accessibilityHint={mode === 'live' || recording ? undefined : t`Hold for a video`}
        disabled={busy}
        delayLongPress={HOLD_MS}
        pressRetentionOffset={HELD}
        onPressIn={() => {
          holds.current = false
          pressed.set(withTiming(1, {duration: 80}))
        }}
        onPress={press}
        onLongPress={() => {
          if (mode === 'live' || recording) return
          holds.current = true
          haptic('Medium')
          cameraSeat().shootStart()
        }}
        onPressOut={() => {
          pressed.set(withTiming(0, {duration: 120}))
          if (holds.current) cameraSeat().shootEnd()
        }}
        style={a.flex_1}
      >
        {/* A button that is off lets its own touches through, but not those of what stands in it. */}
        <Animated.View
          pointerEvents="none"
          style={[a.flex_1, {backgroundColor: recording ? RED : '#FFFFFF'}, disc]}
        />
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({ring: {position: 'absolute', borderColor: '#FFFFFF'}})
