/*
 * Shows the camera's picture, with the countdown and a white layer above it. Pinching is followed
 * in a worklet, and only whole steps of zoom are passed on to React state, from which CameraView
 * takes its prop. The shared value white belongs to the caller, who sets it off with flashWhite,
 * and ref hands the caller the CameraHandle.
 */
import {type Ref, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, usePinchGesture} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {
  type CameraFacing,
  type CameraFlash,
  type CameraHandle,
  CameraView,
} from '@/platform/camera-view'

/** So far apart the fingers go for all of the zoom: three times their double. */
const DOUBLINGS = 3
/**
 * Makes one step 1 / 50 = 0.02 of the zoom, which bounds how often a pinch can cause a render.
 */
const STEPS = 50

interface Props {
  ref: Ref<CameraHandle>
  facing: CameraFacing
  flash: CameraFlash
  mode: 'picture' | 'video'
  /**
   * What is left of the countdown; at 0 no number is shown.
   */
  count: number
  white: SharedValue<number>
  onReady: () => void
}

/** What the camera sees. Pinching zooms; `key` it by its side, which begins without. */
export function Viewfinder({ref, facing, flash, mode, count, white, onReady}: Props) {
  const [zoom, setZoom] = useState(0)
  // The same zoom as the state above, kept where worklets can read it at once. Both have to be set
  // together.
  const at = useSharedValue(0)
  const from = useSharedValue(0)
  const pinch = usePinchGesture({
    onActivate: () => {
      'worklet'
      from.set(at.get())
    },
    onUpdate: ({scale}) => {
      'worklet'
      // The logarithm makes each doubling of the fingers' distance count the same. From 0, a scale
      // of 2 wants 1/3, which rounds to 17 / 50 = 0.34, and a scale of 8 reaches 1.
      const wanted = from.get() + Math.log2(scale) / DOUBLINGS
      const next = Math.round(Math.min(1, Math.max(0, wanted)) * STEPS) / STEPS
      // Both sides come from the same rounding, so comparing them exactly works, and moves within
      // one step cause no render.
      if (next === at.get()) return
      at.set(next)
      // The worklet runs on the UI thread, but a React setter has to be called on the RN thread.
      scheduleOnRN(setZoom, next)
    },
  })
  const flashed = useAnimatedStyle(() => ({opacity: white.get()}))
  return (
    <GestureDetector gesture={pinch}>
      <View testID="viewfinder" style={StyleSheet.absoluteFill}>
        <CameraView
          ref={ref}
          facing={facing}
          flash={flash}
          mode={mode}
          zoom={zoom}
          onReady={onReady}
          onFailed={() => {}}
          style={StyleSheet.absoluteFill}
        />
        {count > 0 && <Count key={count} count={count} />}
        <Animated.View style={[StyleSheet.absoluteFill, styles.white, flashed]} />
      </View>
    </GestureDetector>
  )
}

export const flashWhite = (white: SharedValue<number>) =>
  white.set(withSequence(withTiming(1, {duration: 50}), withTiming(0, {duration: 150})))

/** Each number comes large, and settles. */
function Count({count}: {count: number}) {
  // Starts at 0 for every number, because the key on Count mounts it anew each time; without the
  // key only the first would animate. The scale goes from 1.5 down to 1 as this rises to 1.
  const shown = useSharedValue(0)
  useEffect(() => shown.set(withTiming(1, {duration: 200})), [shown])
  const style = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{scale: 1.5 - 0.5 * shown.get()}],
  }))
  return (
    <Animated.View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, style]}>
      <Text accessibilityLiveRegion="assertive" testID="countdown" style={styles.count}>
        {count}
      </Text>
    </Animated.View>
  )
}

/**
 * The white layer stays mounted on top even at opacity 0, so it must let touches through.
 */
const styles = StyleSheet.create({
  white: {backgroundColor: '#FFFFFF', pointerEvents: 'none'},
  count: {
    color: '#FFFFFF',
    fontSize: 128,
    lineHeight: 150,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    textShadowColor: 'rgba(0, 0, 0, 0.4)',
    textShadowRadius: 24,
  },
})
