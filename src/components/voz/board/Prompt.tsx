/*
 * Shows the prompt at a size that fits its line. Measure first reports how wide the words are at
 * the least font size, and until that width is known for the present text no plate is drawn.
 * lineFit then chooses the font size and the number of lines, and the count of lines really laid
 * out comes back through onTextLayout and goes into the report.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {IS_DEV} from '@/env'
import {S, scap} from '@/lib/voz/look/look'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import {notePromptDrawn, promptDrawn, promptProblems} from '@/lib/voz/stage/prompt-report'
import type {SigStage} from '@/lib/voz/stage/types'
import {logger} from '@/logger'
import {Measure} from '../Measure'
import {LINE, lineFit} from './line-fit'

const PAD = 12
/**
 * A system font scale of 2 counts as 1.3. The text itself has font scaling off, so the scale
 * enters once, through lineFit.
 */
const MOST_SCALE = 1.3

/** What the player is to do now, on the line between the board and the sticks. */
export function Prompt({stage, text}: {stage: SigStage; text: string}) {
  const {fontScale} = useWindowDimensions()
  const {zone, promptRoom, prompt, h} = stage
  // Without a room of its own the prompt takes the full width of the zone.
  const {x, w} = promptRoom ?? zone
  // The plate pads both sides, so a width of 300 leaves 276 for the words.
  const room = w - 2 * PAD
  const [measured, setMeasured] = useState<{text: string; width: number}>()
  // A width belongs to the text it was measured for. After a change this is null until the new
  // measure arrives, so new words are never fitted with an old width.
  const floorW = measured?.text === text ? measured.width : null
  const {fontSize, lines} = lineFit(floorW, room, Math.min(fontScale, MOST_SCALE))
  const [drawn, setDrawn] = useState<number | null>(null)
  useEffect(() => {
    if (floorW === null) return
    // Runs again once the layout changes drawn, so a first report may still carry null there.
    notePromptDrawn({text, floorW, room, lines, drawn})
    // A prompt that is cut keeps somebody from playing on: whoever builds this hears of it.
    if (IS_DEV) for (const problem of promptProblems(promptDrawn())) logger.error(problem)
  }, [text, floorW, room, lines, drawn])
  return (
    <>
      <Measure
        words={text}
        style={{...styles.words, fontSize: LINE.least}}
        onWidth={width => setMeasured({text, width})}
      />
      <View style={[styles.room, {left: x, width: w, bottom: h - prompt - PROMPT_H}]}>
        {floorW !== null && (
          <Animated.View
            key={text}
            entering={FadeIn.duration(160)}
            exiting={FadeOut.duration(100)}
            style={[styles.plate, lines === 2 && styles.two]}
          >
            <Text
              testID="sigPrompt"
              accessibilityLiveRegion="polite"
              allowFontScaling={false}
              numberOfLines={lines}
              onTextLayout={({nativeEvent}) => setDrawn(nativeEvent.lines.length)}
              style={[styles.words, {fontSize, lineHeight: lines === 2 ? fontSize * 1.2 : 20}]}
            >
              {text}
            </Text>
          </Animated.View>
        )}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  // Two lines grow upwards, over the rim of the board.
  room: {position: 'absolute', alignItems: 'center', pointerEvents: 'none'},
  plate: {
    minHeight: PROMPT_H,
    paddingHorizontal: PAD,
    paddingVertical: 1,
    justifyContent: 'center',
    borderRadius: scap(PROMPT_H),
    backgroundColor: S.glassDeep,
  },
  two: {paddingVertical: 2, borderRadius: 12},
  words: {color: S.text, fontWeight: '700', textAlign: 'center'},
})
