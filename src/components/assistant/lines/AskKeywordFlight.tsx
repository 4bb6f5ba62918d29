import {StyleSheet, View} from 'react-native'
import Animated, {interpolate, useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {fromStart} from '@/components/kit/along'
import {useReading} from '@/components/kit/reading'
import {SPINE} from '@/components/spine/geometry'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {keywordAway, keywordFrom, LINE_H, useKeywordFlight} from '@/state/home/explore/word-flight'
import {useBarRest} from '@/state/shell/spine/bar-rest'
import {useStage} from '@/state/shell/spine/stage'
import {KEYWORD_REST, keywordAt} from './keyword-path'

/** In the open bar the door stands before the field, and the field's glass before its words. */
const FIELD_AT = 2 * SPINE.PILL_H + 15

/** The searched words on their way into the bar's field, or back out of it. */
export function AskKeywordFlight() {
  const {flying, words} = useKeywordFlight()
  const bar = useBarRest()
  return flying && words && bar.width > 0 ? <Flight words={words} bar={bar} /> : null
}

function Flight({words, bar}: {words: string; bar: ReturnType<typeof useBarRest>}) {
  const {atoms} = useTheme()
  const {rtl} = useReading()
  const width = useSharedValue(0)
  // Back in its place it gives way to what stands there.
  const isLeaving = useStage(({results}) => results === null)
  const middle = bar.y + bar.height / 2
  const place = useAnimatedStyle(() => {
    const w = width.get()
    const {width: room, ...from} = keywordFrom.get()
    const rest = w * KEYWORD_REST
    // In a line the words stand where one begins to read.
    const {left, top, scale} = keywordAt({
      from: {...from, x: from.x + fromStart(0, room - w * from.scale, rtl)},
      centre: {x: bar.x + fromStart(FIELD_AT, bar.width - rest, rtl) + rest / 2, y: middle},
      width: w,
      away: keywordAway.get(),
    })
    const fade = isLeaving ? interpolate(keywordAway.get(), [0, 0.3], [0, 1], 'clamp') : 1
    return {
      opacity: w ? fade : 0,
      transform: [{translateX: left}, {translateY: top}, {scale}],
    }
  })
  return (
    <View aria-hidden testID="keywordFlight" style={[StyleSheet.absoluteFill, styles.over]}>
      <Animated.View
        onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
        style={[styles.words, place]}
      >
        <Text numberOfLines={1} style={[styles.question, atoms.text]}>
          {words}
        </Text>
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  over: {zIndex: 10, pointerEvents: 'none'},
  words: {position: 'absolute', top: 0, left: 0, transformOrigin: 'top left'},
  question: {fontSize: 28, lineHeight: LINE_H, letterSpacing: -0.6, fontWeight: '600'},
})
