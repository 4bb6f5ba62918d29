import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {clockAt, fractionAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {spineSeekActive, spineWatchDuration, spineWatchProgress} from '@/state/shell/spine/context'
import {seekWatched, useHasWatched} from '@/state/shell/spine/watched'
import {letGoAt} from '../spine/turn'

const HOLD_MS = 220

/** A finger that rests on the bar and then moves takes the watched video with it. */
export function useScrub(pillW: SharedValue<number>) {
  const {rtl} = useReading()
  const enabled = useHasWatched()
  const [scrubbing, setScrubbing] = useState(false)
  const scrubFrac = useSharedValue(0)
  const pan = usePanGesture({
    enabled,
    activateAfterLongPress: HOLD_MS,
    shouldCancelWhenOutside: false,
    onActivate: () => {
      'worklet'
      spineSeekActive.set(true)
      scrubFrac.set(spineWatchProgress.get())
      scheduleOnRN(setScrubbing, true)
    },
    onUpdate: ({x}) => {
      'worklet'
      const width = pillW.get()
      if (width <= 0) return
      const f = fractionAt(x, width, rtl)
      scrubFrac.set(f)
      spineWatchProgress.set(f)
    },
    onDeactivate: ({canceled}) => {
      'worklet'
      letGoAt.set(Date.now())
      if (!canceled) scheduleOnRN(seekWatched, scrubFrac.get())
    },
    onFinalize: () => {
      'worklet'
      spineSeekActive.set(false)
      scheduleOnRN(setScrubbing, false)
    },
  })
  return {pan, scrubbing, scrubFrac, hasWatched: enabled}
}

/** The time under the finger. */
export function ScrubTime({frac, color}: {frac: SharedValue<number>; color: string}) {
  const [time, setTime] = useState('0:00')
  useAnimatedReaction(
    () => clockAt(frac.get(), spineWatchDuration.get()),
    (now, before) => {
      if (now !== before) scheduleOnRN(setTime, now)
    },
  )
  return (
    <Text allowFontScaling={false} style={[a.text_lg, a.font_semi_bold, a.tabular, {color}]}>
      {time}
    </Text>
  )
}

interface ProgressProps {
  width: number
  color: string
}

/** How far the watched video is: fills what it lies in, which clips it. */
export function WatchedProgress({width, color}: ProgressProps) {
  const {sign} = useReading()
  const done = useAnimatedStyle(() => {
    const missing = (1 - spineWatchProgress.get()) * width
    return {transform: [{translateX: -sign * missing}]}
  })
  return (
    <Animated.View
      testID="watchedLine"
      style={[styles.progress, {width, backgroundColor: color}, done]}
    />
  )
}

/** The same as a line along a pill's upper edge, where it can't be taken for the mark of a chosen seat. */
export function WatchedLine({width, color}: ProgressProps) {
  const inner = width - 2 * LINE_SIDE
  return (
    <View style={[styles.line, {width: inner}]}>
      <WatchedProgress width={inner} color={color} />
    </View>
  )
}

/** Further out the pill's round ends cut it off. */
const LINE_SIDE = 14

const styles = StyleSheet.create({
  progress: {position: 'absolute', top: 0, bottom: 0, left: 0, pointerEvents: 'none'},
  line: {
    position: 'absolute',
    left: LINE_SIDE,
    top: 0,
    height: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(128,128,128,0.22)',
    pointerEvents: 'none',
  },
})
