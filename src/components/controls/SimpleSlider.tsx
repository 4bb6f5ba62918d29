import {useEffect} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {
  GestureDetector,
  usePanGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {atoms as a} from '@/components/theme'

interface Props {
  /** The accessible name. */
  label: string
  minimumValue: number
  maximumValue: number
  /** Values are multiples of it. */
  step: number
  value: number
  onValueChange: (value: number) => void
  /** The finger is gone. */
  onSlidingComplete?: () => void
  minimumTrackTintColor?: string
  maximumTrackTintColor?: string
  thumbTintColor?: string
  style?: StyleProp<ViewStyle>
}

const THUMB = 20
const TRACK = 4

/** A slider that runs from left to right in every language. */
export function SimpleSlider({
  label,
  minimumValue,
  maximumValue,
  step,
  value,
  onValueChange,
  onSlidingComplete,
  minimumTrackTintColor = '#3B9EFF',
  maximumTrackTintColor = '#24272C',
  thumbTintColor = '#F4F5F7',
  style,
}: Props) {
  const span = maximumValue - minimumValue
  const trackWidth = useSharedValue(0)
  const fraction = useSharedValue((value - minimumValue) / span)
  const isHeld = useSharedValue(false)

  // While a finger holds the thumb, what it told a moment ago comes back here.
  useEffect(() => {
    if (!isHeld.get()) fraction.set((value - minimumValue) / span)
  }, [value, minimumValue, span, fraction, isHeld])

  const tell = (part: number) => {
    const next = Math.round((minimumValue + part * span) / step) * step
    const rounded = Number(next.toFixed(3))
    if (rounded !== value) onValueChange(rounded)
  }
  const end = () => onSlidingComplete?.()
  const moveTo = (x: number) => {
    'worklet'
    const width = trackWidth.get()
    if (width <= 0) return
    fraction.set(Math.min(1, Math.max(0, x / width)))
    scheduleOnRN(tell, fraction.get())
  }
  const pan = usePanGesture({
    minDistance: 2,
    onActivate: () => {
      'worklet'
      isHeld.set(true)
    },
    onUpdate: event => {
      'worklet'
      moveTo(event.x)
    },
    onFinalize: () => {
      'worklet'
      if (!isHeld.get()) return
      isHeld.set(false)
      scheduleOnRN(end)
    },
  })
  const tap = useTapGesture({
    onActivate: event => {
      'worklet'
      moveTo(event.x)
      scheduleOnRN(end)
    },
  })
  const gesture = useSimultaneousGestures(pan, tap)

  const passed = useAnimatedStyle(() => ({width: `${fraction.get() * 100}%`}))
  const place = useAnimatedStyle(() => ({left: `${fraction.get() * 100}%`}))
  const stepBy = (steps: number) => {
    const next = Math.min(maximumValue, Math.max(minimumValue, value + steps * step))
    onValueChange(Number(next.toFixed(3)))
    end()
  }
  return (
    <GestureDetector gesture={gesture}>
      <View
        accessible
        accessibilityRole="adjustable"
        accessibilityLabel={label}
        aria-valuemin={minimumValue}
        aria-valuemax={maximumValue}
        aria-valuenow={value}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent: {actionName}}) =>
          stepBy(actionName === 'increment' ? 1 : -1)
        }
        onLayout={({nativeEvent: {layout}}) => trackWidth.set(layout.width)}
        style={[a.justify_center, style]}
      >
        <View style={[styles.track, {backgroundColor: maximumTrackTintColor}]}>
          <Animated.View
            style={[styles.passed, {backgroundColor: minimumTrackTintColor}, passed]}
          />
        </View>
        <Animated.View style={[styles.thumb, {backgroundColor: thumbTintColor}, place]} />
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  track: {height: TRACK, borderRadius: TRACK / 2, overflow: 'hidden'},
  passed: {height: TRACK},
  thumb: {
    ...a.absolute,
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    marginLeft: -THUMB / 2,
  },
})
