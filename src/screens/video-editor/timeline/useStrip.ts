import {useEffect, useState} from 'react'
import {
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
  withDecay,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {
  getEditorState,
  selectClip,
  setCurrentTime,
  setScrubbing,
  subscribeToEditor,
} from '@/state/video-editor/store'

/** Points that a second takes. */
const ZOOM = {first: 60, least: 20, most: 240}
/** The store hears of the playhead so often while a finger moves it. */
const SYNC_EVERY_MS = 60
/** Playing, the strip runs by itself until the playhead is further off than this. */
const DRIFT_MS = 200
const LONGEST_RUN_MS = 600_000

function setIsUserDragging(isDragging: boolean) {
  setScrubbing(isDragging)
}

const syncTimeThrottled = (timeMs: number) => setCurrentTime(timeMs)

/** Where the finger, or its throw, left the strip. */
function syncTimeFinal(timeMs: number, isAtRest: boolean) {
  setCurrentTime(timeMs)
  if (isAtRest) setIsUserDragging(false)
}

/** Keeps the strip under the playhead, whoever moves it. */
function useFollow(headMs: SharedValue<number>) {
  useEffect(() => {
    let base: {time: number; moment: number} | undefined
    const follow = () => {
      const {isPlaying, isScrubbing, currentTimeMs} = getEditorState()
      if (!isPlaying || isScrubbing) {
        base = undefined
        if (!isScrubbing) headMs.set(currentTimeMs)
        return
      }
      const now = performance.now()
      const off = base ? currentTimeMs - (base.time + now - base.moment) : Number.POSITIVE_INFINITY
      if (Math.abs(off) <= DRIFT_MS) return
      base = {time: currentTimeMs, moment: now}
      headMs.set(currentTimeMs)
      headMs.set(
        withTiming(currentTimeMs + LONGEST_RUN_MS, {
          duration: LONGEST_RUN_MS,
          easing: Easing.linear,
          // It shows the time, and would jump to its end.
          reduceMotion: ReduceMotion.Never,
        }),
      )
    }
    follow()
    return subscribeToEditor(follow)
  }, [headMs])
}

/** The strip under the playhead: a finger drags and throws it, two of them stretch it, a tap beside the clips lets go of the chosen one. */
export function useStrip(lengthMs: number) {
  const headMs = useSharedValue(getEditorState().currentTimeMs)
  const from = useSharedValue(0)
  const isMoved = useSharedValue(false)
  const glides = useSharedValue(false)
  const syncedAt = useSharedValue(0)
  const zoomBefore = useSharedValue(ZOOM.first)
  const [timelineZoom, setTimelineZoom] = useState(ZOOM.first)
  const pixelsPerMs = timelineZoom / 1000
  useFollow(headMs)

  useAnimatedReaction(
    () => (isMoved.get() ? headMs.get() : undefined),
    timeMs => {
      if (timeMs === undefined || Date.now() - syncedAt.get() < SYNC_EVERY_MS) return
      syncedAt.set(Date.now())
      scheduleOnRN(syncTimeThrottled, timeMs)
    },
  )

  const rest = () => {
    'worklet'
    isMoved.set(false)
    scheduleOnRN(syncTimeFinal, headMs.get(), true)
  }
  const pan = usePanGesture({
    maxPointers: 1,
    activeOffsetX: [-6, 6],
    onBegin: () => {
      'worklet'
      if (!glides.get()) return
      cancelAnimation(headMs)
      glides.set(false)
    },
    onActivate: () => {
      'worklet'
      cancelAnimation(headMs)
      from.set(headMs.get())
      isMoved.set(true)
      scheduleOnRN(setIsUserDragging, true)
    },
    onUpdate: ({translationX}) => {
      'worklet'
      headMs.set(Math.min(lengthMs, Math.max(0, from.get() - translationX / pixelsPerMs)))
    },
    onDeactivate: ({velocityX}) => {
      'worklet'
      scheduleOnRN(syncTimeFinal, headMs.get(), false)
      glides.set(true)
      headMs.set(
        withDecay({velocity: -velocityX / pixelsPerMs, clamp: [0, lengthMs]}, isOver => {
          'worklet'
          if (!isOver) return
          glides.set(false)
          rest()
        }),
      )
    },
    onFinalize: () => {
      'worklet'
      // A touch that only stopped it.
      if (isMoved.get() && !glides.get()) rest()
    },
  })
  const pinch = usePinchGesture({
    onActivate: () => {
      'worklet'
      zoomBefore.set(timelineZoom)
    },
    onUpdate: ({scale}) => {
      'worklet'
      const zoom = Math.min(ZOOM.most, Math.max(ZOOM.least, zoomBefore.get() * scale))
      scheduleOnRN(setTimelineZoom, zoom)
    },
  })
  const tap = useTapGesture({
    maxDistance: 10,
    onActivate: () => {
      'worklet'
      scheduleOnRN(selectClip, null)
    },
  })
  return {headMs, pixelsPerMs, gesture: useSimultaneousGestures(pan, pinch, tap)}
}
