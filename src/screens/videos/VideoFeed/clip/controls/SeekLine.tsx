/*
 * Draws a thin line with a touch strip over it, and turns a sideways drag into one seek. While the
 * finger moves, only `progress` changes, on the UI thread, and the fill and the written time
 * follow it; `onSeek` is called when the finger lifts. `isSeeking` tells the owner to leave
 * `progress` alone for that while, and `held` fades the time in and thickens the line.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {clockAt, fractionAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  /** From 0 to 1. The finger moves it while it has the line. */
  progress: SharedValue<number>
  /** In seconds. */
  duration: SharedValue<number>
  /** The finger has it: the video leaves it alone. */
  isSeeking: SharedValue<boolean>
  width: number
  onSeek: (fraction: number) => void
}

/** Between the words above the line and the tabs below it. */
const TOUCH = 18
const LINE = 2
/** A screen reader moves the video by so much. */
const STEP = 0.1

/** How far a video is. A finger along it moves the video, and sees the time that it would come to. */
export function SeekLine({progress, duration, isSeeking, width, onSeek}: Props) {
  const {t} = useLingui()
  const {rtl, sign} = useReading()
  const held = useSharedValue(0)
  const follow = (x: number) => {
    'worklet'
    progress.set(fractionAt(x, width, rtl))
  }
  // The pan starts past 4 points sideways. A finger that first goes past 12 points up or down
  // makes it fail, which leaves vertical swipes to others.
  const pan = usePanGesture({
    activeOffsetX: [-4, 4],
    failOffsetY: [-12, 12],
    // `isSeeking` is set before the first `follow`, so that the video's own time does not write
    // over the finger's place.
    onActivate: ({x}) => {
      'worklet'
      isSeeking.set(true)
      held.set(withTiming(1, {duration: 120}))
      follow(x)
    },
    onUpdate: ({x}) => {
      'worklet'
      follow(x)
    },
    // A canceled drag seeks nowhere. The fraction is read here, before `onFinalize` hands
    // `progress` back to the video.
    onDeactivate: ({canceled}) => {
      'worklet'
      if (!canceled) scheduleOnRN(onSeek, progress.get())
    },
    // Runs for a pan that failed or was canceled, too, so the line cannot stay in the finger's
    // hold.
    onFinalize: () => {
      'worklet'
      isSeeking.set(false)
      held.set(withTiming(0, {duration: 160}))
    },
  })
  // Kept within 0 and 1: a step on from 0.95 gives 1, a step back from 0.04 gives 0.
  const step = (by: number) => onSeek(Math.min(1, Math.max(0, progress.get() + by)))
  const line = useAnimatedStyle(() => ({transform: [{scaleY: 1 + 2 * held.get()}]}))
  // The fill has the full width and is slid, not resized. At 0.25 of 400 points, with a sign of 1,
  // it lies 300 to the left; the line cuts that off and 100 stay in sight.
  const done = useAnimatedStyle(() => ({
    transform: [{translateX: -sign * (1 - progress.get()) * width}],
  }))
  return (
    <GestureDetector gesture={pan}>
      <View
        accessible
        role="slider"
        accessibilityLabel={t`Place in the video`}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) =>
          step(nativeEvent.actionName === 'increment' ? STEP : -STEP)
        }
        testID="seekLine"
        style={styles.touch}
      >
        <Time progress={progress} duration={duration} held={held} />
        <Animated.View style={[styles.line, line]}>
          <Animated.View style={[styles.done, {width}, done]} />
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

function Time({
  progress,
  duration,
  held,
}: Record<'progress' | 'duration' | 'held', SharedValue<number>>) {
  const [time, setTime] = useState('')
  // The text is made on the UI thread, and React hears of it only when it reads differently, not
  // at each move of the finger.
  useAnimatedReaction(
    () =>
      held.get() > 0
        ? `${clockAt(progress.get(), duration.get())} / ${clockAt(1, duration.get())}`
        : '',
    (now, before) => {
      // The empty text of a released line is passed over, so the last time stays readable while it
      // fades out.
      if (now && now !== before) scheduleOnRN(setTime, now)
    },
  )
  const shown = useAnimatedStyle(() => ({opacity: held.get()}))
  return (
    <Animated.View aria-hidden style={[styles.time, shown]}>
      <Text allowFontScaling={false} style={[a.text_xl, a.font_bold, a.tabular, styles.ink]}>
        {time}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  touch: {position: 'absolute', top: LINE / 2 - TOUCH, right: 0, left: 0, height: TOUCH},
  line: {
    position: 'absolute',
    bottom: 0,
    right: 0,
    left: 0,
    height: LINE,
    backgroundColor: 'rgba(255,255,255,0.28)',
    overflow: 'hidden',
  },
  done: {position: 'absolute', top: 0, bottom: 0, left: 0, backgroundColor: '#FFFFFF'},
  time: {
    position: 'absolute',
    bottom: TOUCH + 8,
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  ink: {
    color: '#FFFFFF',
    textShadowColor: 'rgba(0,0,0,0.5)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 3,
  },
})
