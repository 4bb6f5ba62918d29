/*
 * Shows the composition as rows of clips on one strip, which slides under a fixed playhead. Tracks
 * come from the store, are split into lanes and go to TrackRow with callbacks that take a clip's
 * id. Those callbacks write to the store, and the changed tracks come back through a new render.
 * They look the clip up when they are called, so they work on the current state and not on that of
 * the last render. useStrip supplies the scale, the head position and the gesture that the strip
 * follows.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {
  clipsOf,
  type EditorClip,
  findClip,
  getTrackEndMs,
  isPicture,
  isUnder,
} from '@/lib/video-editor/composition'
import {lanesOf, sourceEdge} from '@/lib/video-editor/timeline-rules'
import {CLIPPED} from '@/platform/clipped'
import {
  getEditorState,
  keepTogether,
  moveClip,
  selectClip,
  setActiveTool,
  setCurrentTime,
  totalDurationOf,
  trimClip,
  useEditorStore,
} from '@/state/video-editor/store'
import {useLeavePanel} from '../frame/leave'
import {useIsShortPhone} from '../frame/short-phone'
import {getTrackHeight, ROW_GAP, RULER_HEIGHT} from './measures'
import {TimelinePlayhead} from './TimelinePlayhead'
import {TimeRuler} from './TimeRuler'
import {TrackRow} from './TrackRow'
import {useStrip} from './useStrip'

const clipOf = (id: string) => findClip(getEditorState().composition.tracks, id)

const move = (id: string, startMs: number) => keepTogether(() => moveClip(id, startMs))

/** Puts the edge of its source that a clip begins or ends with somewhere else. */
function trim(clip: EditorClip, edge: 'start' | 'end', trimMs: number) {
  // Only one end of the source range changes. With a range of 1000 to 5000, a trimMs of 2000 gives
  // 2000 to 5000 if the edge is the first, and 1000 to 2000 if it is the last.
  const isFirst = sourceEdge(clip, edge) === 'trimStartMs'
  const from = isFirst ? trimMs : clip.trimStartMs
  const to = isFirst ? clip.trimEndMs : trimMs
  keepTogether(() => trimClip(clip.id, from, to))
}

function trimStart(id: string, trimMs: number) {
  const clip = clipOf(id)
  if (!clip) return
  trim(clip, 'start', trimMs)
  // Read after the trim, because the check below needs the clips as they are now.
  const {currentTimeMs, composition} = getEditorState()
  const isOverPicture = clipsOf(composition.tracks, 'video').some(each =>
    isUnder(each, currentTimeMs),
  )
  // What was under the playhead is cut off: it goes on to what is left.
  if (isPicture(clip) && !isOverPicture) setCurrentTime(clipOf(id)!.startMs)
}

function trimEnd(id: string, trimMs: number) {
  const clip = clipOf(id)
  if (clip) trim(clip, 'end', trimMs)
}

function openTransition(id: string) {
  selectClip(id)
  setActiveTool('transition')
}

/** A row for each track, under a playhead that stands still. Time runs from left to right everywhere. */
export function Timeline() {
  const tracks = useEditorStore(state => state.composition.tracks)
  const isPanelOpen = useEditorStore(state => state.activeTool !== 'none')
  const isTight = useIsShortPhone() && isPanelOpen
  const selectedClipId = useEditorStore(state => state.selectedClipId)
  const isSelected = ({id}: EditorClip) => id === selectedClipId
  const totalDurationMs = useEditorStore(totalDurationOf)
  const leavePanel = useLeavePanel()
  const [width, setWidth] = useState(0)
  // A sound can be longer than the pictures.
  const lengthMs = Math.max(...tracks.map(({clips}) => getTrackEndMs(clips)))
  const {headMs, pixelsPerMs, gesture} = useStrip(lengthMs)
  const contentWidth = Math.max(lengthMs * pixelsPerMs, 1)
  // Each lane becomes a row of its own, as a copy of its track with only the lane's clips. Two
  // lanes of track 'a' get the ids 'a-0' and 'a-1', which keeps the React keys apart, so the id of
  // a row is not that of its track.
  const lanes = tracks.flatMap(track =>
    lanesOf(track.clips).map((clips, lane) => ({...track, id: `${track.id}-${lane}`, clips})),
  )
  // On a short phone with a panel open, only the video lanes and the lane of the selected clip are
  // kept.
  const rows = isTight
    ? lanes.filter(({type, clips}) => type === 'video' || clips.some(isSelected))
    : lanes
  // One gap for each row is right, since the ruler is the first child of the strip and a gap
  // follows it too.
  const height =
    RULER_HEIGHT + rows.reduce((sum, {type}) => sum + getTrackHeight(type) + ROW_GAP, 0)

  useEffect(() => {
    // What was under the playhead may be gone.
    if (getEditorState().currentTimeMs > lengthMs) setCurrentTime(lengthMs)
  }, [lengthMs])

  // Puts the head's time in the middle of the view. With a width of 400, a scale of 0.1 and the
  // head at 1000, the strip moves by 200 - 100 = 100, and the point 100 along it lands at 200.
  const moved = useAnimatedStyle(() => ({
    transform: [{translateX: width / 2 - headMs.get() * pixelsPerMs}],
  }))
  return (
    <View
      testID="timeline"
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      style={[CLIPPED, {height}]}
    >
      <GestureDetector gesture={gesture}>
        <View style={StyleSheet.absoluteFill}>
          <Animated.View style={[styles.strip, {width: contentWidth}, moved]}>
            <TimeRuler
              totalDurationMs={totalDurationMs}
              pixelsPerMs={pixelsPerMs}
              contentWidth={contentWidth}
            />
            {rows.map(track => (
              <TrackRow
                key={track.id}
                track={track}
                pixelsPerMs={pixelsPerMs}
                contentWidth={contentWidth}
                selectedClipId={selectedClipId}
                onSelectClip={selectClip}
                onMoveClip={move}
                onTrimClipStart={trimStart}
                onTrimClipEnd={trimEnd}
                onTransitionPress={id => void leavePanel(() => openTransition(id))}
              />
            ))}
          </Animated.View>
        </View>
      </GestureDetector>
      <TimelinePlayhead height={height - 8} />
    </View>
  )
}

const styles = StyleSheet.create({
  strip: {position: 'absolute', top: 0, left: 0, gap: ROW_GAP},
})
