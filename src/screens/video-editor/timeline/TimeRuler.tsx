/*
 * Draws the time scale above the tracks: a line for each tick, and for a major one a longer line
 * with its timecode. A tick stands at its time multiplied by pixelsPerMs, so the tracks need the
 * same scale to line up with it.
 */
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {C} from '@/lib/video-editor/constants'
import {msToTimecode, RULER_HEIGHT, rulerTicks} from './measures'

interface Props {
  totalDurationMs: number
  pixelsPerMs: number
  contentWidth: number
}

export const TimeRuler = ({totalDurationMs, pixelsPerMs, contentWidth}: Props) => (
  <View style={{height: RULER_HEIGHT, width: contentWidth}}>
    {rulerTicks(totalDurationMs).map(({at, isMajor}) => (
      <View key={at} style={[a.absolute, {left: at * pixelsPerMs}]}>
        <View style={[styles.line, {height: isMajor ? 10 : 6}]} />
        {isMajor && (
          <Text allowFontScaling={false} style={styles.time}>
            {msToTimecode(at)}
          </Text>
        )}
      </View>
    ))}
  </View>
)

/**
 * The label is 40 wide and begins 20 to the left, which centres it on its tick.
 */
const styles = StyleSheet.create({
  line: {width: 1, backgroundColor: C.textTertiary},
  time: {
    position: 'absolute',
    top: 10,
    left: -20,
    width: 40,
    textAlign: 'center',
    color: C.textTertiary,
    fontSize: 11,
    lineHeight: 13,
    ...a.tabular,
  },
})
