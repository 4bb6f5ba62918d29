/*
 * Draws the shutter and turns touches into callbacks. A finger that comes down shrinks the whole
 * button; a short touch calls onPress, one held for 260 ms calls onHold, and the end of either
 * calls onLetGo. Whether a video runs is decided by the caller through isRecording, which changes
 * the disc and the labels. The ring follows a shared value that the caller owns, so it can move
 * without a render.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import Svg, {Circle} from 'react-native-svg'
import {useHaptics} from '@/state/preferences/useHaptics'

export const SHUTTER_BOX = 100
export const SHUTTER_SIZE = 80
const INNER_SIZE = 64
/**
 * The stroke is 4 wide and centred on the radius, so the ring reaches 48 + 2 = 50, just half of
 * SHUTTER_BOX. A larger radius or stroke would be cut off at the edge of the drawing.
 */
const RADIUS = 48
const RING_CIRCUMFERENCE = 2 * Math.PI * RADIUS
const RED = '#FF3B30'

/**
 * A plain Circle can't take animatedProps; the wrapped one can.
 */
const Ring = Animated.createAnimatedComponent(Circle)

/** Fills as a video runs, from the top on. */
export function ShutterRing({progress}: {progress: SharedValue<number>}) {
  // The circle is a single dash of its whole length, about 301.6, shifted back by the part still
  // to fill. At a progress of 0.25 the offset is about 226.2, which leaves a quarter visible.
  const filled = useAnimatedProps(() => ({
    strokeDashoffset: RING_CIRCUMFERENCE * (1 - progress.get()),
    // Round ends would leave a dot of an empty ring.
    strokeOpacity: progress.get() > 0 ? 1 : 0,
  }))
  return (
    <Svg width={SHUTTER_BOX} height={SHUTTER_BOX} style={[StyleSheet.absoluteFill, styles.ring]}>
      <Ring
        cx={SHUTTER_BOX / 2}
        cy={SHUTTER_BOX / 2}
        r={RADIUS}
        fill="none"
        stroke={RED}
        strokeWidth={4}
        strokeLinecap="round"
        strokeDasharray={RING_CIRCUMFERENCE}
        animatedProps={filled}
      />
    </Svg>
  )
}

interface Props {
  isRecording: boolean
  /** Of the video that runs, from 0 to 1. */
  progress: SharedValue<number>
  onPress: () => void
  onHold: () => void
  /**
   * Comes after a mere tap as well as after a hold, so the caller has to know by itself whether
   * there is a video to stop.
   */
  onLetGo: () => void
}

/** The round shutter of a camera: a tap takes a photo, holding films. */
export function ShutterButton({isRecording, progress, onPress, onHold, onLetGo}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const scale = useSharedValue(1)
  // Kept apart from scale, which answers the finger: this one follows isRecording. At 0.5 the disc
  // of 64 is drawn 32 wide, and with its smaller corners it becomes the red stop square.
  const inner = useSharedValue(1)
  useEffect(
    () => inner.set(withTiming(isRecording ? 0.5 : 1, {duration: 160})),
    [inner, isRecording],
  )
  const pressed = useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}))
  const disc = useAnimatedStyle(() => ({transform: [{scale: inner.get()}]}))
  return (
    <Animated.View style={pressed}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isRecording ? t`Stop the video` : t`Take a photo`}
        accessibilityHint={isRecording ? undefined : t`Hold for a video`}
        delayLongPress={260}
        onPressIn={() => scale.set(withTiming(0.94, {duration: 90}))}
        onPress={() => {
          haptic('Medium')
          onPress()
        }}
        onLongPress={() => {
          // Once a long press has fired, Pressable leaves out onPress for that touch, so a hold
          // gives one tick here and takes no photo at its end.
          haptic('Medium')
          onHold()
        }}
        onPressOut={() => {
          scale.set(withTiming(1, {duration: 120}))
          onLetGo()
        }}
        style={styles.box}
      >
        <Animated.View
          style={[
            styles.inner,
            {backgroundColor: isRecording ? RED : '#FFFFFF'},
            {borderRadius: isRecording ? 8 : INNER_SIZE / 2},
            disc,
          ]}
        />
        <Animated.View style={styles.outer} />
        <ShutterRing progress={progress} />
      </Pressable>
    </Animated.View>
  )
}

/**
 * An SVG circle is drawn from three o'clock on, so the ring is turned by -90 degrees to begin at
 * the top.
 */
const styles = StyleSheet.create({
  box: {width: SHUTTER_BOX, height: SHUTTER_BOX, alignItems: 'center', justifyContent: 'center'},
  ring: {pointerEvents: 'none', transform: [{rotate: '-90deg'}]},
  inner: {position: 'absolute', width: INNER_SIZE, height: INNER_SIZE},
  outer: {
    width: SHUTTER_SIZE,
    height: SHUTTER_SIZE,
    borderRadius: SHUTTER_SIZE / 2,
    borderWidth: 4,
    borderColor: '#FFFFFF',
    pointerEvents: 'none',
  },
})
