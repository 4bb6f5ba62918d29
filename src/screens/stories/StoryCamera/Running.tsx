/*
 * Two overlays for a video that runs: a pill with a red dot and the time, and a ring that fills
 * around the shutter. The clock shows the seconds it is given, while the ring runs its own
 * animation from the moment isRecording turns true; neither reads the other. Both are positioned
 * absolutely, at a height that the parent passes in.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {GLASS} from './Disc'
import {SHUTTER_BOX, SHUTTER_SIZE, ShutterRing} from './ShutterButton'

/** How long a video runs by now. */
export function RunningClock({seconds, top}: {seconds: number; top: number}) {
  const {row} = useReading()
  return (
    <View style={[row, styles.time, {top}]}>
      <View style={styles.red} />
      <Text style={styles.clock}>{clockAt(1, seconds)}</Text>
    </View>
  )
}

interface RingProps {
  isRecording: boolean
  /** The longest that the video can be, in seconds. */
  limit: number
  /** Where the shutter begins. */
  top: number
}

/** Fills around the shutter while a video runs. */
export function RunningRing({isRecording, limit, top}: RingProps) {
  const progress = useSharedValue(0)
  useEffect(() => {
    const duration = limit * 1000
    // Linear, so that equal times fill equal arcs: a limit of 60 gives 60000 ms, and half the ring
    // after 30 s. Setting a plain 0 afterwards replaces the animation, so the ring empties at
    // once.
    if (isRecording) progress.set(withTiming(1, {duration, easing: Easing.linear}))
    else progress.set(0)
  }, [progress, isRecording, limit])
  // The ring's box is 100 high and the shutter 80, so the box starts (100 - 80) / 2 = 10 above top
  // to share the shutter's centre.
  return (
    <View style={[styles.ring, {top: top - (SHUTTER_BOX - SHUTTER_SIZE) / 2}]}>
      <ShutterRing progress={progress} />
    </View>
  )
}

const styles = StyleSheet.create({
  time: {
    position: 'absolute',
    gap: 8,
    paddingHorizontal: 12,
    height: 28,
    borderRadius: 14,
    ...a.align_center,
    ...a.self_center,
    backgroundColor: GLASS,
  },
  red: {width: 8, height: 8, borderRadius: 4, backgroundColor: '#FF3B30'},
  clock: {color: '#FFFFFF', fontSize: 14, fontWeight: '600', fontVariant: ['tabular-nums']},
  ring: {
    position: 'absolute',
    width: SHUTTER_BOX,
    height: SHUTTER_BOX,
    pointerEvents: 'none',
    ...a.self_center,
  },
})
