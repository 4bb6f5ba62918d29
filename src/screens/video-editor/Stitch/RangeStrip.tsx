/*
 * Lets somebody pick a part of a video by dragging one end of a frame or all of it. During a drag
 * the UI thread works out each range and keeps it in `held`, from which the animated styles draw,
 * while `tell` passes a rounded copy to the parent on the JS thread. Screen readers take another
 * path and step a handle by one second. Both paths end in onMoved.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {atoms as a} from '@/components/theme'
import {moveRange, type Range, type RangePart} from '@/lib/video-editor/stitch-range'

interface Props {
  range: Range
  lengthMs: number
  /** Stands for all of the video. */
  poster: string | undefined
  /** Called for every tenth of a second that a finger moves a part. */
  onMove: (range: Range, part: RangePart) => void
  onMoved: () => void
}

const STRIP_HEIGHT = 56
const HANDLE = 16
/**
 * One repeat of the poster. A width of 300 points takes ceil(300 / 40) = 8 of them, the last one
 * cut off at the edge.
 */
const TILE = 40
/** So far beside a handle a finger still takes it. */
const REACH = 20
const STEP_MS = 1000

/** All of the video from left to right, as time runs in every language, with the part that is taken. */
export function RangeStrip({range, lengthMs, poster, onMove, onMoved}: Props) {
  const {t} = useLingui()
  const [width, setWidth] = useState(0)
  // Takes `range` as its first value only. After that the frame follows what the gesture and
  // stepBy write here, not the prop.
  const held = useSharedValue<Range>(range)
  // What was held when the drag began, and null between drags. Each update starts again from this
  // range, so steps don't add up twice.
  const from = useSharedValue<{range: Range; part: RangePart} | null>(null)
  // Zero until onLayout has measured the pictures. At 300 points for 60,000 ms it is 0.005, so one
  // point is 200 ms.
  const pointsPerMs = width / lengthMs

  const tell = (next: Range, part: RangePart) => {
    const tenth = (ms: number) => Math.round(ms / 100) * 100
    // Rounding can pass the end of the video: with a length of 10,060 ms an end there becomes
    // 10,100 and is cut back to 10,060.
    const rounded = {
      startMs: tenth(next.startMs),
      endMs: Math.min(lengthMs, tenth(next.endMs)),
    }
    // Many updates round to the same tenths, and the parent need not hear of those.
    if (rounded.startMs !== range.startMs || rounded.endMs !== range.endMs) onMove(rounded, part)
  }
  const pan = usePanGesture({
    minDistance: 2,
    onActivate: ({x, translationX}) => {
      'worklet'
      // Takes the drag so far off the finger's place to find where it began, then the margin, so
      // that 0 is the left edge of the pictures.
      const at = x - translationX - HANDLE
      const {startMs, endMs} = held.get()
      // The handles lie outside the range, so their middles are 8 points before its start and 8
      // points after its end.
      const toStart = Math.abs(at - (startMs * pointsPerMs - HANDLE / 2))
      const toEnd = Math.abs(at - (endMs * pointsPerMs + HANDLE / 2))
      const isNear = Math.min(toStart, toEnd) < REACH
      // At the same distance from both the end is taken, as `<` is strict. A touch 20 points or
      // more from both moves the whole range, even from outside the frame.
      const part = isNear ? (toStart < toEnd ? 'start' : 'end') : 'whole'
      from.set({range: held.get(), part})
    },
    onUpdate: ({translationX}) => {
      'worklet'
      const begun = from.get()
      // Before the width is known the division below would give no usable number.
      if (!begun || pointsPerMs <= 0) return
      const next = moveRange(begun.range, begun.part, translationX / pointsPerMs, lengthMs)
      held.set(next)
      // This callback runs on the UI thread, while `tell` and the parent's handler live on the JS
      // thread.
      scheduleOnRN(tell, next, begun.part)
    },
    onFinalize: () => {
      'worklet'
      // A touch that never became a drag is finalized as well; `from` is then null and the parent
      // hears nothing.
      if (from.get()) scheduleOnRN(onMoved)
      from.set(null)
    },
  })
  // Starts from the prop and skips the rounding of `tell`. The frame draws from `held`, so that
  // has to be set here as well.
  const stepBy = (part: RangePart, steps: number) => {
    const next = moveRange(range, part, steps * STEP_MS, lengthMs)
    held.set(next)
    onMove(next, part)
    onMoved()
  }

  const before = useAnimatedStyle(() => ({width: held.get().startMs * pointsPerMs}))
  const after = useAnimatedStyle(() => ({width: (lengthMs - held.get().endMs) * pointsPerMs}))
  // The pictures begin 16 points into the strip, which leaves room for the start handle at `left`.
  // At 0.005 points per ms, 10,000 to 40,000 ms gives left 50 and width 150 + 32 = 182.
  const frame = useAnimatedStyle(() => {
    const {startMs, endMs} = held.get()
    return {
      left: startMs * pointsPerMs,
      width: (endMs - startMs) * pointsPerMs + HANDLE * 2,
    }
  })
  return (
    <GestureDetector gesture={pan}>
      <View testID="stitchRange" style={styles.strip}>
        <View
          onLayout={({nativeEvent: {layout}}) => setWidth(layout.width)}
          style={[a.flex_row, styles.pictures]}
        >
          {Array.from({length: Math.ceil(width / TILE)}, (_, index) => (
            <Image
              key={index}
              source={poster}
              accessible={false}
              accessibilityIgnoresInvertColors
              style={styles.tile}
            />
          ))}
          <Animated.View style={[styles.left, {left: 0}, before]} />
          <Animated.View style={[styles.left, {right: 0}, after]} />
        </View>
        {width > 0 && (
          <Animated.View style={[a.flex_row, a.justify_between, styles.frame, frame]}>
            <Handle
              label={t`Where the part begins`}
              ms={range.startMs}
              lengthMs={lengthMs}
              onStep={steps => stepBy('start', steps)}
            />
            <Handle
              label={t`Where the part ends`}
              ms={range.endMs}
              lengthMs={lengthMs}
              onStep={steps => stepBy('end', steps)}
            />
          </Animated.View>
        )}
      </View>
    </GestureDetector>
  )
}

interface HandleProps {
  label: string
  ms: number
  lengthMs: number
  onStep: (steps: number) => void
}

/**
 * Has no gesture of its own, as the pan around the strip handles fingers. This part serves screen
 * readers, which are given whole seconds.
 */
function Handle({label, ms, lengthMs, onStep}: HandleProps) {
  return (
    <View
      accessible
      role="slider"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={Math.round(lengthMs / 1000)}
      aria-valuenow={Math.round(ms / 1000)}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent: {actionName}}) =>
        onStep(actionName === 'increment' ? 1 : -1)
      }
      style={styles.handle}
    >
      <View style={styles.grip} />
    </View>
  )
}

/**
 * The handles' margin of -4 stretches them over the frame's 4 point borders, and the pictures are
 * 8 points lower than the strip for the same borders. Change these numbers together.
 */
const styles = StyleSheet.create({
  strip: {height: STRIP_HEIGHT, justifyContent: 'center'},
  pictures: {
    height: STRIP_HEIGHT - 8,
    marginHorizontal: HANDLE,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: '#212428',
  },
  tile: {width: TILE, height: '100%'},
  left: {position: 'absolute', top: 0, bottom: 0, backgroundColor: 'rgba(0, 0, 0, 0.62)'},
  frame: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    borderRadius: 10,
    borderTopWidth: 4,
    borderBottomWidth: 4,
    borderColor: '#FFFFFF',
  },
  handle: {
    width: HANDLE,
    marginVertical: -4,
    borderRadius: 8,
    backgroundColor: '#FFFFFF',
    ...a.align_center,
    ...a.justify_center,
  },
  grip: {width: 3, height: 18, borderRadius: 2, backgroundColor: '#8D96A3'},
})
