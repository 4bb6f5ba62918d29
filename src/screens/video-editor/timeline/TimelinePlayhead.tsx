/*
 * Draws the playhead, a small triangle with a line under it, at half the width of its parent, and
 * lets a screen reader step through the video. It holds no time of its own: a step reads the
 * editor's store and writes the new time there.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Svg, {Path} from 'react-native-svg'
import {C, SIZE} from '@/lib/video-editor/constants'
import {getEditorState, setCurrentTime, totalDurationOf} from '@/state/video-editor/store'

/** A screen reader moves the playhead by so much. */
const STEP_MS = 1000

/** Stands in the middle; the timeline runs under it. */
export function TimelinePlayhead({height}: {height: number}) {
  const {t} = useLingui()
  // Reads the store at the moment of the step, so the time it adds to is the current one. The
  // video's length is the ceiling: from 9500 ms of 10 000, a step forward ends at 10 000 and not
  // at 10 500.
  const step = (ms: number) => {
    const state = getEditorState()
    setCurrentTime(Math.min(totalDurationOf(state), state.currentTimeMs + ms))
  }
  return (
    <View
      accessible
      role="slider"
      accessibilityLabel={t`Place in the video`}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent}) =>
        step(nativeEvent.actionName === 'increment' ? STEP_MS : -STEP_MS)
      }
      style={styles.playhead}
    >
      <Svg width={8} height={8} viewBox="0 0 8 8">
        <Path d="M0 0H8L4 8Z" fill={C.playhead} />
      </Svg>
      <View style={[styles.line, {height}]} />
    </View>
  )
}

/**
 * Touches pass through to the strip below. Half the width as a negative margin puts the tip on the
 * middle.
 */
const styles = StyleSheet.create({
  playhead: {
    position: 'absolute',
    top: 0,
    left: '50%',
    width: 8,
    marginLeft: -4,
    zIndex: 10,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  line: {width: SIZE.playheadWidth, marginTop: -1, backgroundColor: C.playhead, borderRadius: 1},
})
