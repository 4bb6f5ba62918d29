import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {keywordAway, keywordFrom, useKeywordFlight} from '@/state/shell/explore/ask'
import {useStage} from '@/state/shell/spine/stage'
import {KEYWORD_LINE, keywordAt} from './keyword-path'

/** The words of a search fly from where they were tapped to the place of the question. */
export function AskKeywordFlight({top}: {top: number}) {
  const {atoms} = useTheme()
  const window = useWindowDimensions()
  const {flying} = useKeywordFlight()
  const words = useStage(({results}) => results?.query ?? '')
  const width = useSharedValue(0)
  const place = useAnimatedStyle(() => {
    const {
      left,
      top: y,
      scale,
    } = keywordAt({
      from: keywordFrom.get(),
      centre: {x: window.width / 2, y: top + KEYWORD_LINE},
      width: width.get(),
      away: keywordAway.get(),
    })
    return {transform: [{translateX: left}, {translateY: y}, {scale}]}
  })
  if (!flying || !words) return null
  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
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
  words: {position: 'absolute', top: 0, left: 0, transformOrigin: 'top left'},
  question: {fontSize: 28, lineHeight: KEYWORD_LINE, letterSpacing: -0.6, fontWeight: '600'},
})
