/*
 * Draws one clip of a track and turns touches on it into a selection, a new start or a new trim.
 * During a drag the clip's place and length live in the shared value `live`, which the animated
 * style reads, so the clip follows the finger without a render. The callback goes out once, when
 * the finger lifts, and the new props then write their times into `live` again. The handles are
 * there only while the clip is selected, and they write to the same `live` as the hold does.
 */
import {useLingui} from '@lingui/react/macro'
import {useLayoutEffect} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {
  GestureDetector,
  usePanGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {type EditorClip, isBackwards, speedOf} from '@/lib/video-editor/composition'
import {C} from '@/lib/video-editor/constants'
import {shortestWindow, snap, sourceEdge, trimmed} from '@/lib/video-editor/timeline-rules'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ClipContent} from './ClipContent'
import {useClipName} from './clip-name'
import {getClipColor, getTrackHeight} from './measures'
import {TransitionDiamond} from './TransitionDiamond'

interface Props {
  clip: EditorClip
  /** All clips of its track: it clings to their edges. */
  clips: readonly EditorClip[]
  pixelsPerMs: number
  isSelected: boolean
  onSelect: () => void
  onMove: (startMs: number) => void
  onTrimStart: (trimMs: number) => void
  onTrimEnd: (trimMs: number) => void
  /** Where another clip passes into this one, or this one into the next: the handles lie over it. */
  onStartTransition?: () => void
  onEndTransition?: () => void
}

const HOLD_MS = 250
const HANDLE = 16
/** A screen reader trims by so much. */
const STEP_MS = 100

/** A clip on the timeline: a press selects it, a held one moves, and its handles trim it. */
export function TimelineClip({
  clip,
  clips,
  pixelsPerMs,
  isSelected,
  onSelect,
  onMove,
  onTrimStart,
  onTrimEnd,
  onStartTransition,
  onEndTransition,
}: Props) {
  const haptics = useHaptics()
  const name = useClipName(clip)
  const {startMs, durationMs} = clip
  /** Where it is under the finger, until the track has it there. */
  const live = useSharedValue({startMs, durationMs})
  // Runs from 0 to 1 when the clip is picked up and back when it is let go. At 1 the clip has an
  // opacity of 0.85 and is 8 % taller.
  const held = useSharedValue(0)
  // A selected clip's box grows by one handle on either side, and the block's margin takes the
  // same width off again. So the handles lie beside the clip's picture and not over it.
  const side = isSelected ? HANDLE : 0
  const tick = () => haptics('Light')

  // `clip` is a dependency besides its two times: a new clip object with the same numbers still
  // has to clear away what a drag left in `live`.
  useLayoutEffect(() => {
    live.set({startMs, durationMs})
  }, [clip, startMs, durationMs, live])

  const tap = useTapGesture({
    maxDistance: 10,
    onActivate: () => {
      'worklet'
      scheduleOnRN(onSelect)
    },
  })
  const hold = usePanGesture({
    activateAfterLongPress: HOLD_MS,
    // A drag without a hold is the strip's.
    minDistance: 10_000,
    shouldCancelWhenOutside: false,
    onActivate: () => {
      'worklet'
      held.set(withTiming(1, {duration: 120}))
      scheduleOnRN(tick)
    },
    // Each update counts from `startMs` as it was rendered, not from the last update, so nothing
    // adds up. At 0.06 points per ms, 30 points to the right are 500 ms. The tick comes when the
    // clip catches on an edge where it wasn't shown yet, and so stays quiet while it clings there.
    onUpdate: ({translationX}) => {
      'worklet'
      // The floor of 0 comes before the snap, so a pull past the beginning of the timeline is
      // looked at as a start of 0.
      const wanted = Math.max(0, startMs + translationX / pixelsPerMs)
      const snapped = snap(clips, clip, wanted)
      if (snapped !== wanted && snapped !== live.get().startMs) scheduleOnRN(tick)
      live.set({startMs: snapped, durationMs})
    },
    // A cancelled hold, or one that ends where it began, puts the clip back and reports nothing.
    // Otherwise `live` keeps the new place until the props bring it; a reset here would make the
    // clip jump back for a moment.
    onDeactivate: ({canceled}) => {
      'worklet'
      const to = live.get().startMs
      if (canceled || to === startMs) live.set({startMs, durationMs})
      else scheduleOnRN(onMove, to)
    },
    // Comes at the end of a gesture however it ended, so the raised look can't stay behind after a
    // cancel.
    onFinalize: () => {
      'worklet'
      held.set(withTiming(0, {duration: 120}))
    },
  })
  const gesture = useSimultaneousGestures(tap, hold)

  // The left edge moves out by `side` to make up for the margin: a selected clip at 1000 ms and
  // 0.06 points per ms has its box at 60 - 16 = 44, and its picture still begins at 60. The floor
  // of 2 points keeps a very short clip visible when zoomed out.
  const place = useAnimatedStyle(() => ({
    left: live.get().startMs * pixelsPerMs - side,
    width: Math.max(2, live.get().durationMs * pixelsPerMs) + 2 * side,
    opacity: 1 - 0.15 * held.get(),
    transform: [{scaleY: 1 + 0.08 * held.get()}],
  }))
  const trimming = {clip, pixelsPerMs, live, onTick: tick}
  return (
    <Animated.View style={[styles.place, {zIndex: isSelected ? 3 : 1}, place]}>
      <GestureDetector gesture={gesture}>
        <View
          accessible
          role="button"
          accessibilityLabel={name}
          aria-selected={isSelected}
          accessibilityActions={[{name: 'activate'}]}
          onAccessibilityAction={onSelect}
          testID="timelineClip"
          style={[
            styles.block,
            {marginHorizontal: side, backgroundColor: getClipColor(clip.type)},
            isSelected && styles.selected,
          ]}
        >
          <ClipContent clip={clip} />
        </View>
      </GestureDetector>
      {isSelected && (
        <Handle {...trimming} edge="start" onTrim={onTrimStart} onTransition={onStartTransition} />
      )}
      {isSelected && (
        <Handle {...trimming} edge="end" onTrim={onTrimEnd} onTransition={onEndTransition} />
      )}
    </Animated.View>
  )
}

interface HandleProps {
  clip: EditorClip
  pixelsPerMs: number
  live: ReturnType<typeof useSharedValue<{startMs: number; durationMs: number}>>
  edge: 'start' | 'end'
  /**
   * Gets the new value of the source edge itself, not the distance it was moved.
   */
  onTrim: (trimMs: number) => void
  onTick: () => void
  onTransition?: () => void
}

/**
 * A drag shows its result in `live` first and calls `onTrim` at its end. A screen reader's step
 * calls `onTrim` at once: from an edge at 400 ms, an increment asks for 500, or for 300 where
 * `way` is -1.
 */
function Handle({clip, pixelsPerMs, live, edge, onTrim, onTick, onTransition}: HandleProps) {
  const {t} = useLingui()
  const isStart = edge === 'start'
  // The name of the trim field that this handle changes. Which one it is depends on the clip as
  // well as on the side, so the code below asks for `source` and not for `isStart` when it works
  // with source times.
  const source = sourceEdge(clip, edge)
  const before = clip[source]
  /** Towards the end of the timeline, the source of what plays backwards runs to its start. */
  const way = isBackwards(clip) ? -1 : 1
  // The edge as the finger asks for it, before `trimmed` has had its say. This value is what
  // `onTrim` gets.
  const trim = useSharedValue(before)
  // Remembers that the last update changed no length, so that reaching a limit ticks once and not
  // with every further move.
  const isAtLimit = useSharedValue(false)
  const pan = usePanGesture({
    // Before the strip takes the finger, and not before it has seen it: else both would have it.
    minDistance: 1,
    hitSlop: {horizontal: 8, vertical: 6},
    shouldCancelWhenOutside: false,
    onActivate: () => {
      'worklet'
      trim.set(before)
    },
    onUpdate: ({translationX}) => {
      'worklet'
      // Turns points into source time: 60 points at 0.06 points per ms are 1000 ms on the
      // timeline, and at speed 2 they use up 2000 ms of the source.
      const moved = before + way * (translationX / pixelsPerMs) * speedOf(clip)
      const isFirst = source === 'trimStartMs'
      // The end is kept at least the shortest window behind the start; a wanted start goes to
      // `trimmed` as it is.
      const wanted = isFirst ? moved : Math.max(moved, clip.trimStartMs + shortestWindow(clip))
      const now = isFirst
        ? trimmed(clip, wanted, clip.trimEndMs)
        : trimmed(clip, clip.trimStartMs, wanted)
      // Has to be read before `live` is written below, or the two lengths would be the same each
      // time.
      const reached = now.durationMs === live.get().durationMs
      if (reached && !isAtLimit.get()) scheduleOnRN(onTick)
      isAtLimit.set(reached)
      trim.set(wanted)
      live.set({startMs: now.startMs, durationMs: now.durationMs})
    },
    // A finger that came back to the old edge reports nothing. After a real trim `live` stays as
    // it is until the new props arrive.
    onDeactivate: ({canceled}) => {
      'worklet'
      if (canceled) live.set({startMs: clip.startMs, durationMs: clip.durationMs})
      else if (trim.get() !== before) scheduleOnRN(onTrim, trim.get())
    },
  })
  return (
    <GestureDetector gesture={pan}>
      <View style={[styles.edge, isStart ? {left: 0} : {right: 0}]}>
        {/* Browsers give a touch to what can be pressed, if that is near. */}
        <Pressable
          role="slider"
          accessibilityLabel={isStart ? t`Start of the clip` : t`End of the clip`}
          accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
          onAccessibilityAction={({nativeEvent}) =>
            onTrim(before + way * (nativeEvent.actionName === 'increment' ? STEP_MS : -STEP_MS))
          }
          testID={`trim-${edge}`}
          style={[styles.handle, isStart ? styles.start : styles.end]}
        >
          <View style={styles.grip} />
        </Pressable>
        {/* A tap on it is its own, a drag is the handle's. */}
        {onTransition && (
          <TransitionDiamond
            positionMs={isStart ? HANDLE / pixelsPerMs : 0}
            pixelsPerMs={pixelsPerMs}
            height={getTrackHeight('video')}
            onPress={onTransition}
          />
        )}
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', top: 0, bottom: 0},
  block: {flex: 1, borderRadius: 7, overflow: 'hidden', justifyContent: 'center'},
  selected: {borderRadius: 0, borderTopWidth: 2, borderBottomWidth: 2, borderColor: C.textPrimary},
  edge: {position: 'absolute', top: 0, bottom: 0, width: HANDLE},
  handle: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: C.textPrimary},
  start: {borderTopLeftRadius: 8, borderBottomLeftRadius: 8},
  end: {borderTopRightRadius: 8, borderBottomRightRadius: 8},
  grip: {width: 3, height: 12, borderRadius: 2, backgroundColor: C.bgPrimary},
})
